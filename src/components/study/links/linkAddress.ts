import { hasContainer } from '@/common/platform/container'
import { getToken } from '@/common/platform/token'
import { convertFileURL } from '@/common/settings/addresses'
import { getLocalBackendUrl } from '@/common/settings/settings'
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

const originOf = (url: string): string => Object.assign(document.createElement('a'), { href: url }).origin

const PAGE = 'allow-scripts allow-forms allow-modals allow-popups allow-presentation allow-downloads'
const ITS_OWN = `${PAGE} allow-same-origin`
/** Files of the store, by their kind or by the service that hands them out. */
const STORED = /\.(x?html?|svg|xml)$|\/file\//i

/**
 * What a page in the frame may do. Anybody's uploads may lie on the app's own site, where they would find the sign-in: such a page gets an origin of its own.
 * Not so the services' pages, the player of packages and the preview of sheets (`isService`): they ask their site for more.
 */
export function frameSandbox(url: string, isService = false): string {
  const { origin, protocol, pathname } = new URL(url)
  const path = pathname.replace(/%([\da-f]{2})/gi, (_, code: string) => String.fromCharCode(parseInt(code, 16)))
  // Pages on the phone could load none of their files.
  if (protocol === 'file:') return ITS_OWN
  if ([location.href, getLocalBackendUrl()].some((own) => originOf(own) === origin))
    return isService && !STORED.test(path) ? ITS_OWN : PAGE
  return `${ITS_OWN} allow-popups-to-escape-sandbox allow-top-navigation-by-user-activation`
}

/** Only what the open section itself leads to gets the token, never an address that merely looks like it. */
export function filledAddress(url: string): string {
  const { courseInfo, activeSectionData } = useStudyStore()
  const own = activeSectionData.url
  const isItsOwn =
    courseInfo.source === RESOURCE_PLATFORM && own && originOf(url) === originOf(own) && url.startsWith(own)
  return isItsOwn ? withToken(url) : url
}
