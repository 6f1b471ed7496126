/*
 * Fetches a single file outside the download list and answers with its path on the phone.
 * simpleDownload guards the call and reports to the member, while findOrFetch first looks for a
 * usable copy and only then transfers one, through the HarmonyOS handler or the downloader. What
 * arrives must pass checkWhole before its path is handed out. downloadToDICM builds on this to put
 * a picture into the album.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import type { Actions } from '@/common/dispatch'
import { callHandler } from '../callHandler'
import { phoneKind } from '../platforms'
import { permissionText } from '../plugins/permission'
import { startPlugin } from '../startPlugin'
import { freshDownloader, transferFrom, transferState } from '../transfer'
import { deleteDownloadFile, findFileName, openLocalFile, sizeOnPhone } from './files'
import { encodeAddress, getDownloadPath, targetOf, type LocalFile } from './paths'
import { checkWhole } from './transfers'

type SingleFile = Parameters<Actions['simpleDownload']>[0]
type Fetch = (file: LocalFile, path: string, options: SingleFile) => Promise<unknown>

/** Its transfers go on from what is there. */
const fetchOnHarmony: Fetch = async (file, path, { onProgress }) => {
  if (await openLocalFile(file)) await deleteDownloadFile(file)
  await callHandler('startDownload', {
    url: file.url,
    fileURL: path,
    updateProgress: (loaded: number) => onProgress?.({ loaded }),
  })
}

const fetchFile: Fetch = async ({ url }, path, { onProgress }) => {
  const transfer = freshDownloader()
  transfer.onprogress = onProgress
  // Starts at byte 0 whatever is there, unlike the list's downloads, which may go on from a part.
  await transferFrom(transfer, JSON.stringify({ source: url, startPos: 0 }), targetOf(path), 0)
}

async function findOrFetch(options: SingleFile, begin: () => void): Promise<string> {
  const { url, userId, flag, size = 0 } = options
  const file: LocalFile = { url, userId, flag, fileName: findFileName({ url, userId, flag }) }
  const path = getDownloadPath(file)
  const isHarmony = phoneKind() === 'harmony'
  const found = await sizeOnPhone(file)
  // For a picture any size above zero will do; other files must match exactly. With size 5000, a
  // copy of 3000 is fetched anew, and without a size no copy ever matches.
  if (found && (flag === 'img' || found === size)) return path
  // Where sizes aren't told, an old copy counts only while no new one can be had.
  if (isHarmony && !found && (flag === 'img' || !root.isConnectNetwork)) {
    const known = await openLocalFile(file)
    if (known) return known
  }
  // Throws before begin(), so the member isn't told of a start that never comes. The file is not
  // queued: the caller has to ask again.
  if (!isHarmony && transferState.running) throw new Error('another download runs')
  begin()
  try {
    await (isHarmony ? fetchOnHarmony : fetchFile)(file, path, options)
    await checkWhole(file, size)
  } catch (error) {
    // The beginning of a picture would count as the picture from now on.
    if (flag === 'img') await deleteDownloadFile(file)
    throw error
  }
  return path
}

export const simpleDownload: Actions['simpleDownload'] = async (file) => {
  const say = (key: string) => {
    if (file.showToasts) toast(t(key))
  }
  root.loaded = true
  try {
    if (!hasContainer()) throw new Error('files are kept on phones only')
    return await findOrFetch(file, () => say('mrl.213497529155850240'))
  } catch (error) {
    say('mrl.202435')
    // Thrown on after the toast, since callers need the path and must learn that there is none.
    throw error
  } finally {
    root.loaded = false
  }
}

/** Saves a picture to the phone's album. */
export const downloadToDICM: Actions['downloadToDICM'] = async ({ url, userId }) => {
  if (phoneKind() === 'harmony') return void (await callHandler('saveImageByUrl', url))
  const path = await simpleDownload({ url, userId, flag: 'img' })
  if (phoneKind() === 'android') await callHandler('showPermissionText', permissionText('album'))
  // Android gets the encoded path of the copy on the phone, iOS the picture's own address.
  await startPlugin('savePhotoToDICM', { androidParams: [encodeAddress(path)], iosParams: [url] })
}
