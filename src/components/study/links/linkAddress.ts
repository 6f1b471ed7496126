import { hasContainer } from '@/common/platform/container'
import { getToken } from '@/common/platform/token'
import { convertFileURL } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useStudyStore } from '@/common/stores/study/study.store'

const RESOURCE_PLATFORM = 10

/** The resource platform takes the member in by a token. It is filled in where the page is opened, never before: addresses are kept, shared and logged. */
export const withToken = (url: string): string =>
  url.replace('{token}', () => encodeURIComponent(getToken(useLoginStore().authorization) ?? ''))

export const withTimeStamp = (url: string, now = Date.now()): string =>
  `${url}${url.includes('?') ? '&' : '?'}timeStamp=${now}`

export const isSheet = (fileType = ''): boolean => ['xlsx', 'xls'].includes(fileType)

const LABELS = String.raw`[\w-]+(\.[\w-]+)+`
const FULL_ADDRESS = new RegExp(`(https?|ftp)://${LABELS}`)
const HOST = new RegExp(`^${LABELS}`)

/** A link as somebody typed it. "h5" names a stored web page, "excel" a sheet; empty: it leads nowhere. */
export function completeLink(url = '', type = ''): string {
  if (FULL_ADDRESS.test(url)) return url
  if (HOST.test(url)) return `http://${url}`
  if (type === 'h5') return convertFileURL(url)
  return type === 'excel' ? url : ''
}

/** What a frame may load: web pages, and inside the phone's app its own files. Anything else would run beside the sign-in. */
export function frameAddress(url = ''): string {
  const link = Object.assign(document.createElement('a'), { href: url })
  const isOwnFile = hasContainer() && link.protocol === 'file:'
  return url && (['http:', 'https:'].includes(link.protocol) || isOwnFile) ? link.href : ''
}

/** Only what the open section itself leads to gets the token, never an address that merely looks like it. */
export function filledAddress(url: string): string {
  const { courseInfo, activeSectionData } = useStudyStore()
  const isItsOwn =
    courseInfo.source === RESOURCE_PLATFORM && activeSectionData.url && url.startsWith(activeSectionData.url)
  return isItsOwn ? withToken(url) : url
}
