import { asksService } from '@/common/navigation/services'
import { getFilePreviewUrl } from './filePreview'
import { defaultCover } from './ownPictures'
import { storedFile } from './storedFiles'

/** Members name pictures too, and whoever sees one asks for it in their own name: no service may stand in its place. */
export const isPicture = (address: string): boolean => address.startsWith('data:') || !asksService(address)

function cover(path: string | null | undefined, kind: string | undefined, isPublic: boolean, throughCdn: boolean) {
  const address = path ? storedFile(path, throughCdn, isPublic) : ''
  return address && isPicture(address) ? address : defaultCover(kind, isPublic)
}
/** Address of a stored picture, or the default cover of its kind ("course", "user", "cover_pdf"…). `isPublic`: for share thumbnails. */
export const getModuleCoverUrl = (path?: string | null, kind?: string, isPublic = false): string =>
  cover(path, kind, isPublic, true)

/** The same from the tenant's site itself: pictures drawn into a canvas must not come from the content network. */
export const getModuleCoverUrlNotCDN = (path?: string | null, kind?: string, isPublic = false): string =>
  cover(path, kind, isPublic, false)

/** For covers of files, whose kinds are "cover_mp4", "cover_pdf" and the like. */
export const getCoverUrl = getModuleCoverUrl

/** Address of a picture that comes with the app ("/engine/images/…") or is stored. */
export const rootPath = (path?: string | null): string => (path ? storedFile(path) : '')

/** The same, through the content network where the tenant has one and `throughCdn` asks for it. */
export const imgRedirectToCDN = (path?: string | null, throughCdn = false): string =>
  path ? storedFile(path, throughCdn) : ''

/** The page designer holds pictures by id, older pages by path. */
export function getImageIdPath(value?: string | number | { id?: string; path?: string } | null): string {
  if (!value) return ''
  if (typeof value === 'object') return value.path || getImageIdPath(value.id)
  return /^\d+$/.test(String(value)) ? getFilePreviewUrl(String(value)) : String(value)
}
