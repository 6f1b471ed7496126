/*
 * Tries out functions of the phone's host, one per entry of `examples`, and reports in a toast
 * what came back. Every host call goes through `dispatch('callHandler', name, argument)`, with
 * arguments taken from the samples. Each `run` handles its own rejection, so a refused call ends
 * in a toast and not in a rejected promise. Some runs are chains: a document is followed by its
 * watermark, and a deletion by way of a cover and a question.
 */
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getResourceUrl } from '@/common/settings/addresses'
import {
  appFolder,
  epubFile,
  mediaItems,
  pdfFile,
  storedPicture,
  uploadAddresses,
  videoFile,
  watermark,
} from './samples'

/**
 * Empty text for null and undefined lets `reason` fall back to its own message. An Error is read
 * by its message, because JSON would turn it into "{}".
 */
const write = (value: unknown): string => {
  if (value === undefined || value === null) return ''
  if (value instanceof Error) return value.message
  return typeof value === 'string' ? value : JSON.stringify(value)
}
/** The host rejects without a value what it doesn't offer. */
const reason = (error: unknown) => write(error) || t('mrl.examples.missing')
const say = (text: string, value?: unknown) => toast(text + write(value), { duration: 4000 })

async function showWatermark(): Promise<void> {
  try {
    await dispatch('callHandler', 'setWaterMaskPath', 'examples')
    say('显示水印成功')
  } catch (error) {
    say('PDF失败', reason(error))
  }
}

async function openFolder(): Promise<void> {
  try {
    say(
      '获取系统目录/文件的操作实例:',
      JSON.stringify(await dispatch('callHandler', 'getFileOrDirectoryEntry', appFolder())),
    )
  } catch (error) {
    // `reason` gives a string, so the JSON text shows it in quotation marks.
    say('获取系统目录/文件的操作实例~error', JSON.stringify(reason(error)))
  }
}

async function openPdf(): Promise<void> {
  try {
    await dispatch('callHandler', 'openPDF', { filePath: pdfFile, sectionName: 'test' })
  } catch (error) {
    // Leaving here keeps the watermark from being asked for when no document has opened.
    return say('PDF失败', reason(error))
  }
  say('预览成功')
  await showWatermark()
}

async function openEpub(): Promise<void> {
  try {
    await dispatch('callHandler', 'openEpub', { filePath: epubFile, userId: '', fileId: '' })
  } catch (error) {
    return say('Epub失败', reason(error))
  }
  say('预览成功')
  await showWatermark()
}

/** The rest say what came, or the error alone. */
const told = (text: string, call: () => Promise<unknown>) => async (): Promise<void> => {
  try {
    say(text, await call())
  } catch (error) {
    say(reason(error))
  }
}

function setWatermark(): Promise<unknown> {
  // Stored before the phone is asked, so the setting stays even if the phone refuses it.
  localStorage.setItem('COURSE_WATERMAKING', JSON.stringify(watermark))
  return dispatch('callHandler', 'setWaterMask', { waterbean: watermark, backendurl: '' })
}

/**
 * Handed to the host along with the request. Their toasts come on top of the one for the call's
 * own answer; a failure without a value shows the "missing" message.
 */
const uploads = {
  uploadSuccess: (answer: unknown) => say('打开成功', answer),
  uploadFailed: (error?: unknown) => say(reason(error)),
}

function recordVideo(): Promise<unknown> {
  const to = uploadAddresses()
  return dispatch('callHandler', 'openShortVideo', {
    videoParams: { type: 'video', num: 2, isLong: true, url: to.video },
    picUrlAnd: to.homePicture,
    picUrlIOS: to.photo,
    ...uploads,
  })
}

function chooseCover(): Promise<unknown> {
  const to = uploadAddresses()
  return dispatch('callHandler', 'chooseVideoCover', {
    type: 'photo',
    localIndexPath: videoFile,
    url: to.homePicture,
    url_ios: to.photo,
    uploadVideoWithTransform: to.transformed,
    ...uploads,
  })
}

/**
 * Three steps in a row, each needed for the next: choose a cover, confirm, delete. A rejection in
 * one of the first two ends the run with its own toast.
 */
async function deleteVideo(): Promise<void> {
  try {
    say('选择封面', await chooseCover())
  } catch (error) {
    return say(reason(error))
  }
  try {
    const answer = await dispatch('callHandler', 'appPopupView', {
      message: '删除视频？',
      cancleBtnText: '取消',
      confirmBtnText: '确定',
    })
    // Cancelling also resolves, only with another answer; just "confirm" leads on to the deletion.
    if (answer !== 'confirm') return say('原生弹窗点取消:', answer)
  } catch (error) {
    return say('原生弹窗打开失败:', reason(error))
  }
  await told('删除成功', () => dispatch('callHandler', 'deleteShortVideo'))()
}

async function savePicture(): Promise<unknown> {
  const picture = new Image()
  // Otherwise the phone may not read the canvas.
  picture.crossOrigin = 'anonymous'
  picture.src = getResourceUrl('default', 'viewUrl', storedPicture)
  // Until the picture is decoded its natural size can be 0, and the canvas would be empty. A
  // picture that can't be loaded rejects here, before the host is called.
  await picture.decode()
  const canvas = Object.assign(document.createElement('canvas'), {
    width: picture.naturalWidth,
    height: picture.naturalHeight,
  })
  canvas.getContext('2d')?.drawImage(picture, 0, 0)
  // The host gets the canvas itself, in the picture's full pixel size, not an encoded text.
  return dispatch('callHandler', 'saveImageDataToLibrary', canvas)
}

/** Message key of each control's label and what it does. */
export const examples: { label: string; run: () => Promise<void> }[] = [
  { label: 'mrl.examples.folder', run: openFolder },
  { label: 'mrl.examples.pdf', run: openPdf },
  { label: 'mrl.examples.epub', run: openEpub },
  { label: 'mrl.examples.watermark', run: told('设置成功', setWatermark) },
  { label: 'mrl.examples.media', run: told('打开成功', () => dispatch('callHandler', 'openMedia', mediaItems())) },
  { label: 'mrl.examples.shortVideo', run: told('打开成功', recordVideo) },
  { label: 'mrl.examples.cover', run: told('打开成功', chooseCover) },
  { label: 'mrl.examples.deleteVideo', run: deleteVideo },
  { label: 'mrl.examples.picture', run: told('成功', savePicture) },
]
