import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { storedFile } from './storedFiles'

export {
  getCoverUrl,
  getImageIdPath,
  getModuleCoverUrl,
  getModuleCoverUrlNotCDN,
  imgRedirectToCDN,
  rootPath,
} from './covers'
export { getFilePreviewUrl, getFilePreviewUrlForReview } from './filePreview'
export {
  getCloudFilePreUrl,
  getResourceUrl,
  handlePath,
  handlerCloudUrl,
  type CloudFileDescriptor,
} from './storedFiles'

/** Address of a stored file for players and viewers. */
export const convertFileURL = (path?: string | null): string => (path ? storedFile(path) : '')

/** Whether uploads and previews go through the tenant's cloud store. */
export const isCloudFileOpen = (): boolean => useSysStore().cloudFileOpenFlag

/** Whether a guest may open the details of this kind ("course", "subject", "train", "skill"). */
export function ifOpenPreview(kind?: string): boolean {
  if (useLoginStore().isLogin || !kind) return false
  return Boolean((useHomeStore().enableDetailBrowse as Record<string, unknown>)[kind])
}

const LABEL = /^[a-z0-9][a-z0-9-]{0,62}$/i
const IPV4 = /^((25[0-5]|2[0-4]\d|1\d\d|\d{1,2})(\.(?=\d)|$)){4}$/

/** Value of a query parameter in an address, also in one with its query behind "#"; empty when it has none. */
export function getQueryStringByUrl(key: string, address: string): string {
  return new URLSearchParams(address.slice(address.indexOf('?') + 1).split('#')[0]).get(key) ?? ''
}

// No page needs these yet.

/** A host name of at least two labels, or an IPv4 address. */
export function isHostName(text: string): boolean {
  const labels = text.split('.')
  return (
    IPV4.test(text) ||
    (text.length >= 3 && text.length <= 255 && labels.length > 1 && labels.every((label) => LABEL.test(label)))
  )
}

/** Keeps the first item for each value of the key; 1 and "1" are the same. */
export function uniqueArray<T extends object>(list: readonly T[], key: keyof T & string): T[] {
  const seen = new Set<string>()
  return list.filter((item) => {
    const value = String(item[key])
    return !seen.has(value) && seen.add(value)
  })
}
