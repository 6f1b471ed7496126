import { hasContainer } from '@/common/platform/container'
import { callHandler } from '../callHandler'
import { plugin, type FileEntry } from '../container'
import { phoneKind } from '../platforms'
import { folderOf, getDownloadPath, type LocalFile } from './paths'

const isHarmony = () => phoneKind() === 'harmony'

/** The container also rejects for a file that isn't there. */
const entryAt = (path: string): Promise<FileEntry | undefined> => plugin('files').resolve(path).catch(() => undefined)

/** Bytes on the phone; 0 without the file, and on HarmonyOS, which doesn't tell. */
export async function sizeOnPhone(file: LocalFile): Promise<number> {
  if (isHarmony()) return 0
  const entry = await entryAt(getDownloadPath(file))
  return entry ? (await entry.file()).size : 0
}

/** The path of a file that is on the phone; HarmonyOS may have an address of its own for it. */
export async function openLocalFile(file: LocalFile): Promise<string | undefined> {
  if (!hasContainer()) return undefined
  const path = getDownloadPath(file)
  if (isHarmony()) return callHandler('accessSyncFile', path).then((found) => String(found || path), () => undefined)
  return (await entryAt(path)) && path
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
