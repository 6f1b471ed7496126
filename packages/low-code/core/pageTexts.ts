import { i18nSdk, mergeLocaleMessage } from '@/common/i18n/dictionaries'
import { isFailure } from '@/common/i18n/cloudDictionaries'
import type { Dictionary } from '@/common/i18n/i18n'
import type { LowCodePage } from './page'

type Owner = Pick<LowCodePage, 'companyId' | 'appId'>
const ownTag = ({ companyId, appId }: Owner) => `${companyId}_${appId}_page`

/** The translations that a page's texts name, the page's own last. The client remembers what has arrived, for each language, company and application. */
export async function loadPageTexts(page: Owner): Promise<void> {
  const { lang } = i18nSdk
  const tags = [
    'APAAS_PLATEFORM_COMMON',
    'APAAS_PLATEFORM_WORKFLOW',
    `${page.companyId}_public`,
    `${page.companyId}_errCode`,
    ownTag(page),
  ]
  const answers = await Promise.all(tags.map((tag) => i18nSdk.getTagDict(tag)))
  for (const texts of answers) if (!isFailure(texts)) mergeLocaleMessage(lang, texts as Dictionary)
}

/** Sends those that were written while the page was designed. */
export const storePageTexts = (page: Owner): Promise<void> => i18nSdk.setTagDict(ownTag(page))
