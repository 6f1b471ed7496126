import { settings } from '@/common/settings/site'
import { phoneKind } from '../platforms'

export interface LocalFile {
  url: string
  userId: string
  flag?: 'img'
  /** Missing: as the address ends. */
  fileName?: string
}

/** Left as it is, an encoded slash would become a real one when the container decodes the path. */
export const nameOf = (url: string): string => url.slice(url.lastIndexOf('/') + 1).replace(/%2f|%5c|\\/gi, '_')

/** Servers change, and signed addresses of one file differ in their query. */
const placeOf = (url: string) => url.replace(/^[a-z]+:\/\/[^/]+|[?#].*$/gi, '')
type KnownFile = Pick<LocalFile, 'url'> & { total?: number }
export const isSameFile = (a: KnownFile, b: KnownFile): boolean =>
  placeOf(a.url) === placeOf(b.url) && (a.total || b.total) === (b.total || a.total)

/** Folder of a member's files, with "/" at the end. HarmonyOS names its folders without a base. */
export function folderOf({ userId, flag }: Pick<LocalFile, 'userId' | 'flag'>): string {
  const { DOWNLOADDIR, START_IMGS } = settings().global
  const base = window.mrlContainer?.plugins?.files.applicationFolder ?? ''
  return `${base}${flag === 'img' ? START_IMGS : DOWNLOADDIR}${phoneKind() === 'android' ? '/' : '_'}${userId}/`
}

/** Where a file from this address lies on the phone. */
export function getDownloadPath({ url, fileName = nameOf(url), ...owner }: LocalFile): string {
  const path = folderOf(owner) + fileName
  return path.includes('?') ? path.slice(0, path.lastIndexOf('?')) : path
}

/** For the container; what is encoded already stays as it is. */
export const encodeAddress = (address: string): string => encodeURI(address).replace(/%25([\da-f]{2})/gi, '%$1')

/** Android's transfers take the target encoded, its files are found either way. */
export const targetOf = (path: string): string => (phoneKind() === 'android' ? encodeAddress(path) : path)
