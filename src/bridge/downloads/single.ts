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
import { openLocalFile, sizeOnPhone } from './files'
import { encodeAddress, getDownloadPath, targetOf } from './paths'

type SingleFile = Parameters<Actions['simpleDownload']>[0]

/** HarmonyOS tells no sizes, and its transfers go on from what is there: an old copy counts only while no new one can be had. */
async function fetchOnHarmony({ url, userId, flag, onProgress }: SingleFile, begin: () => void): Promise<string> {
  const path = getDownloadPath({ url, userId, flag })
  const found = await openLocalFile({ url, userId, flag })
  if (found && (flag === 'img' || !root.isConnectNetwork)) return found
  if (found) await callHandler('unlinkFile', path)
  begin()
  await callHandler('startDownload', { url, fileURL: path, updateProgress: (loaded: number) => onProgress?.({ loaded }) })
  return path
}

async function fetchFile({ url, userId, flag, size, onProgress }: SingleFile, begin: () => void): Promise<string> {
  const path = getDownloadPath({ url, userId, flag })
  const found = await sizeOnPhone({ url, userId, flag })
  if (found && (flag === 'img' || found === size)) return path
  if (transferState.running) throw new Error('another download runs')
  begin()
  const transfer = freshDownloader()
  transfer.onprogress = onProgress
  await transferFrom(transfer, JSON.stringify({ source: url, startPos: 0 }), targetOf(path), 0)
  return path
}

export async function simpleDownload(file: SingleFile): Promise<string> {
  const say = (key: string) => { if (file.showToasts) toast(t(key)) }
  root.loaded = true
  try {
    if (!hasContainer()) throw new Error('files are kept on phones only')
    return await (phoneKind() === 'harmony' ? fetchOnHarmony : fetchFile)(file, () => say('mrl.213497529155850240'))
  } catch (error) {
    say('mrl.202435')
    throw error
  } finally {
    root.loaded = false
  }
}

/** Saves a picture to the phone's album. */
export async function downloadToDICM({ url, userId }: { url: string; userId: string }): Promise<void> {
  if (phoneKind() === 'harmony') return void await callHandler('saveImageByUrl', url)
  const path = await simpleDownload({ url, userId, flag: 'img' })
  if (phoneKind() === 'android') await callHandler('showPermissionText', permissionText('album'))
  await startPlugin('savePhotoToDICM', { androidParams: [encodeAddress(path)], iosParams: [url] })
}
