import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { onSessionChange } from '@/common/identity/forget'
import { getLearnPlatform } from '@/common/identity/localUser'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { quietly } from '@/common/quietly'
import { CloudI18nSdk, forgetFileLists, isFailure, type StartHook } from './cloudDictionaries'
import type { CloudRequestOptions } from './cloudRequest'
import { currentLanguage, mergeLocaleMessage, type Dictionary } from './i18n'

export { CloudI18nSdk } from './cloudDictionaries'
export { CloudI18nAjax } from './cloudRequest'
export { mergeLocaleMessage } from './i18n'

const COMMON_TAG = 'APP_STUDENT_COMMON'
/** The tags of the app's areas, by the beginnings of their paths; the first that fits counts. */
const ROUTE_GROUPS: readonly (readonly [tag: string, paths: readonly string[]])[] = [
  ['APP_STUDENT_TRAIN', ['/class', '/profile/train']],
  ['APP_STUDENT_STUDY', ['/study', '/news', '/branch-post-learning']],
  ['APP_STUDENT_EXAM', ['/exam', '/question-bank', '/simulator-test']],
  ['APP_STUDENT_ACTIVITY', ['/activity', '/gensee', '/live']],
  ['APP_STUDENT_KNOWLEDGE', ['/knowledge', '/sharer']],
  ['APP_STUDENT_ASK', ['/ask', '/qDetails', '/sendMessage']],
  ['APP_STUDENT_MATCH', ['/match', '/game', '/integral-mall', '/lottery', '/medal']],
  ['APP_STUDENT_CENTER', ['/center', '/profile']],
]

/** Empty until the tenant's settings are in. */
const organization = () => useSysStore().settingData.organization

async function tenantOptions(): Promise<CloudRequestOptions> {
  const { id, name } = organization() ?? {}
  const company = localStorage.getItem('company_name') || name || getLearnPlatform().companyName
  const { cipherKeys, encrypt } = await import('@/common/platform/cipher')
  // An edition without the key serves one tenant only.
  const muCompanyNameHeader = company && cipherKeys.multiBaseKey ? encrypt(company, cipherKeys.multiBaseKey) : ''
  return {
    url: getLocalBackendUrl(),
    headers: muCompanyNameHeader ? { muCompanyNameHeader } : {},
    rootOrganizationId: id,
  }
}

/** Tells the container the language, and lays the start dictionaries over the app's own texts. */
export const initTagCode: StartHook = async (load) => {
  const { url, headers } = await tenantOptions()
  if (hasContainer()) {
    const language = localStorage.getItem('LanguageSelection') || 'zh_cn'
    quietly(
      'language of the phone',
      dispatch('callHandler', 'setLanguage', [language, url!, headers?.muCompanyNameHeader ?? '']),
    )
  }
  const { lang } = i18nSdk
  const id = organization()?.id
  const texts = await load(id ? [COMMON_TAG, id] : [COMMON_TAG])
  mergeLocaleMessage(lang, texts)
  // They may come after those of the area that the app starts in.
  shown = []
  await loadRouteTags(latest)
  return texts
}

/** The running app's client of the dictionary service. */
export const i18nSdk = new CloudI18nSdk({ lang: currentLanguage(), initTagCode })
i18nSdk.ajax.ask = tenantOptions
onSessionChange(forgetFileLists)

let [latest, shown]: [path: string, dictionaries: Dictionary[]] = ['', []]

/** Lays the texts of the area being entered over the others, and the tenant's own over all. Nothing needs to wait for it. */
export async function loadRouteTags(path: string): Promise<void> {
  latest = path
  const { lang } = i18nSdk
  const group = ROUTE_GROUPS.find(([, beginnings]) => beginnings.some((beginning) => path.startsWith(beginning)))?.[0]
  const tags = [group, organization()?.id].filter((tag): tag is string => Boolean(tag))
  const answers = await Promise.all(tags.map((tag) => i18nSdk.getTagDict(tag)))
  const dictionaries = answers.filter((texts): texts is Dictionary => !isFailure(texts))
  // Within an area the same ones stand already.
  if (path !== latest || dictionaries.every((texts, index) => texts === shown[index])) return
  for (const texts of dictionaries) mergeLocaleMessage(lang, texts)
  shown = dictionaries
}
