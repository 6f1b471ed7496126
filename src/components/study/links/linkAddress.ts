import { hasContainer } from '@/common/platform/container'
import { getToken } from '@/common/platform/token'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useStudyStore } from '@/common/stores/study/study.store'

const RESOURCE_PLATFORM = 10

/** The resource platform takes the member in by a token. It is filled in where the page is opened, never before: addresses are kept, shared and logged. */
export const withToken = (url: string): string => url.replace('{token}', () => encodeURIComponent(getToken(useLoginStore().authorization) ?? ''))

export const withTimeStamp = (url: string, now = Date.now()): string => `${url}${url.includes('?') ? '&' : '?'}timeStamp=${now}`

export const isSheet = (fileType = ''): boolean => ['xlsx', 'xls'].includes(fileType)

/** What a frame may load: web pages, and inside the phone's app its own files. Anything else would run beside the sign-in. */
export function frameAddress(url = ''): string {
  const link = Object.assign(document.createElement('a'), { href: url })
  const isOwnFile = hasContainer() && link.protocol === 'file:'
  return url && (['http:', 'https:'].includes(link.protocol) || isOwnFile) ? link.href : ''
}

/** Only what the open section itself leads to gets the token, never an address that merely looks like it. */
export function filledAddress(url: string): string {
  const { courseInfo, activeSectionData } = useStudyStore()
  const isItsOwn = courseInfo.source === RESOURCE_PLATFORM && activeSectionData.url && url.startsWith(activeSectionData.url)
  return isItsOwn ? withToken(url) : url
}
