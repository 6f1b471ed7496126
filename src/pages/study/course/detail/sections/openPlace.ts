import { t } from '@/common/i18n/i18n'
import { openPage, type PageTarget } from '@/common/navigation/navigation'
import { dispatch } from '@/common/dispatch'
import { useLoginStore } from '@/common/stores/login/login.store'
import { withToken } from '@/components/study/links/linkAddress'
import type { CourseSection, SectionPlayOptions } from '@/contracts/course'

type Query = NonNullable<PageTarget['query']>

/** Options as an address can hold them. */
export function asQuery(options: Partial<SectionPlayOptions>, more: Query = {}): Query {
  const plain = Object.entries(options).filter(
    ([, value]) => ['string', 'number', 'boolean'].includes(typeof value) && value !== '' && value !== false,
  )
  return { ...Object.fromEntries(plain.map(([key, value]) => [key, String(value)])), ...more }
}

/** The page with the frame is for members; guests see the address itself, beside the app. */
export async function openUrlPage(options: Partial<SectionPlayOptions>, more?: Query): Promise<void> {
  if (useLoginStore().isLogin) await openPage({ name: 'CourseUrl', params: asQuery(options, more) })
  else await dispatch('jumpToUrl', { url: withToken(options.url ?? ''), title: options.name })
}

/** So are those of documents and books: guests have one that counts nothing. */
export const openGuestPage = (
  { resourceId: id, name: fileName, attachmentId, isCloud, fileType }: CourseSection,
  cName: 'c-pdf' | 'c-epub',
): Promise<void> =>
  openPage({
    name: 'previewCoursePDF',
    params: { id, fileName: fileName || t('mrl.105117') },
    query: { cName, attachmentId, isCloud, fileType },
  })
