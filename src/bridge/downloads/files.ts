import { hasContainer } from '@/common/platform/container'
import { useDownloadStore } from '@/common/stores/download/download.store'
import { callHandler } from '../callHandler'
import { plugin, type FileEntry } from '../container'
import { phoneKind } from '../platforms'
import { folderOf, getDownloadPath, isSameFile, nameOf, type LocalFile } from './paths'

const isHarmony = () => phoneKind() === 'harmony'

/** Rejects for a file that isn't there, and where the container keeps no files. */
const resolveEntry = async (path: string): Promise<unknown> =>
  isHarmony() ? callHandler('getFileOrDirectoryEntry', path) : plugin('files').resolve(path)
const entryAt = (path: string): Promise<Partial<FileEntry> | undefined> =>
  resolveEntry(path).then(
    (entry) => entry as FileEntry,
    () => undefined,
  )

/** Bytes on the phone; 0 without the file, and on a HarmonyOS that doesn't tell. */
export async function sizeOnPhone(file: LocalFile): Promise<number> {
  const entry = await entryAt(getDownloadPath(file))
  return (await entry?.file?.())?.size ?? 0
}

/** Addresses often end alike: who comes second gets a name of its own, which begins with `id`. */
export function findFileName(file: LocalFile & { total?: number }, id = 'single'): string | undefined {
  const { url, userId, flag } = file
  if (flag) return undefined
  const listed = Object.values(useDownloadStore().downloadListInfo).filter((entry) => entry.userId === userId)
  const own = listed.find((entry) => entry.url === url) ?? listed.find((entry) => isSameFile(entry, file))
  if (own) return own.fileName
  const path = getDownloadPath({ url, userId })
  return listed.some((entry) => getDownloadPath(entry) === path)
    ? `${id.replace(/[^\w-]/g, '_')}_${nameOf(url)}`
    : undefined
}

/** The path of a file that is on the phone; HarmonyOS may have an address of its own for it. */
export async function openLocalFile(file: LocalFile): Promise<string | undefined> {
  if (!hasContainer()) return undefined
  const path = getDownloadPath({ ...file, fileName: file.fileName ?? findFileName(file) })
  if (isHarmony())
    return callHandler('accessSyncFile', path).then(
      (found: unknown) => (typeof found === 'string' && found) || path,
      () => undefined,
    )
  return (await entryAt(path)) && path
}

/** The whole file, as far as the phone tells sizes. */
export async function isOnPhone(file: LocalFile & { total?: number }): Promise<boolean> {
  if (!(await openLocalFile(file))) return false
  const size = await sizeOnPhone(file)
  return !size || size === (file.total || size)
}

export async function deleteDownloadFile(file: LocalFile): Promise<void> {
  const path = getDownloadPath(file)
  try {
    if (isHarmony()) await callHandler('unlinkFile', path)
    else await (await plugin('files').resolve(path)).remove()
  } catch (error) {
    console.warn('delete', path, error)
  }
}

/** Bytes of a member's downloads; only iOS tells. Folders inside aren't counted. */
export async function getLocalDirectorySize(userId: string): Promise<number | undefined> {
  if (!hasContainer() || phoneKind() !== 'ios') return undefined
  const folder = await plugin('files').resolve(folderOf({ userId }))
  const files = (await folder.entries()).filter(({ isFile }) => isFile)
  const sizes = await Promise.all(files.map(async (entry) => (await entry.file()).size))
  return sizes.reduce((sum, size) => sum + size, 0)
}
