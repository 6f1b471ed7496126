/*
 * Opens the camera, the album or the short video recorder and saves pictures to the album. The
 * container does the uploading, so the handlers first write upload addresses into copies of the
 * caller's items and then hand the list to the phone's own bridge. On Android an explanation of
 * the permission goes out just before the command. Failures of the Android and HarmonyOS pickers
 * reach the caller as a bare `reject()`.
 */
import { uploadAPI, indexApi, sysAPI } from '@/common/api/sysPaths'
import { root } from '@/common/root'
import { isCloudFileOpen } from '@/common/settings/addresses'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import type { MediaPickItem } from '@/contracts/media'
import { callHandler } from '../callHandler'
import { plugin, whenReady } from '../container'
import { exec } from '../exec'
import type { PluginMethodArgs, PluginTable } from './table'
import { explainPermission } from './permission'

/** The container uploads by itself, so it needs whole addresses. */
const at = (path: string) => joinUrl(getLocalBackendUrl(), path)
/**
 * A function rather than a constant, so the settings are read when the picture is asked for and
 * not at import.
 */
const homePicture = () => at(indexApi().homeImgUpload_URL)

/**
 * Whatever is neither photo nor file counts as a video. `onlyAlbumVideo` is tested first and so
 * wins over `fromlearningpackage`, which in turn matters on iOS only: the same item goes to
 * `uploadFileWithCut` there and to `uploadVideo` elsewhere.
 */
function uploadPath({ type, onlyAlbumVideo, fromlearningpackage }: MediaPickItem, isIOS: boolean): string {
  const paths = uploadAPI()
  if (type === 'photo') return isIOS ? paths.uploadPhoto : indexApi().homeImgUpload_URL
  if (type === 'file') return paths.uploadFileWithCut
  if (onlyAlbumVideo) return paths.newUploadVideo
  return fromlearningpackage && isIOS ? paths.uploadFileWithCut : paths.uploadVideo
}

function withUploadAddresses(items: MediaPickItem[], isIOS: boolean): MediaPickItem[] {
  // With cloud storage one address takes every type of item, so `uploadPath` is not asked.
  if (isCloudFileOpen()) {
    const { cloudFileUpload, checkFileKey } = sysAPI()
    const companyId = root.global.currentUser?.rootOrganization?.id
    return items.map((item) => ({
      ...item,
      url: at(cloudFileUpload),
      keyurl: at(checkFileKey),
      useCloudFile: true,
      companyId,
    }))
  }
  // The address ends with an open `fileKey=`, unlike the cloud one, which has no query.
  const keyurl = `${at(uploadAPI().uploadVideoWithTransform)}?fileKey=`
  return items.map((item) => ({ ...item, url: at(uploadPath(item, isIOS)), keyurl }))
}

/**
 * Nothing given becomes an empty list; anything else is taken for a list without a check.
 */
const itemsOf = (params: unknown) => (params ?? []) as MediaPickItem[]

function onHarmony(
  method: 'initUi' | 'openShortVideo',
  items: MediaPickItem[],
  { resolve, reject }: PluginMethodArgs,
): void {
  // If the container lacks the method, the optional calls do nothing and the caller gets no
  // answer.
  window.harmony?.[method]?.(
    items,
    (answer) => {
      console.info(method, answer)
      resolve(answer)
    },
    (error) => {
      console.warn(method, error)
      // The error goes to the log only.
      reject()
    },
  )
}

function openMedia(args: PluginMethodArgs): void {
  const { kind, params, resolve, reject } = args
  // Only iOS is told apart here, so HarmonyOS gets the same upload paths as Android.
  const items = withUploadAddresses(itemsOf(params), kind === 'ios')
  if (kind === 'harmony') return onHarmony('initUi', items, args)
  if (kind === 'ios') {
    console.info('传递给 ios 参数:', items)
    return window.Camera?.callNative(resolve, reject, 'openCamera', items)
  }
  explainPermission('media')
  exec('MediaPlugin', 'initUi', items, resolve, () => reject())
}

function openShortVideo(args: PluginMethodArgs): void {
  const { kind, params, resolve, reject } = args
  // Only the first item is the video and gets its address; the others pass through as the caller
  // wrote them.
  const [first, ...rest] = itemsOf(params)
  const { uploadVideo, uploadPhoto } = uploadAPI()
  const video = { ...first, url: at(uploadVideo) }
  // iOS takes the address for the picture inside the first item. The other phones get one more
  // item for it at the end, so two items stay two here and become three there.
  if (kind === 'ios')
    return window.Camera?.callNative(resolve, reject, 'openCamera', [{ ...video, picUrl: at(uploadPhoto) }, ...rest])
  const items: MediaPickItem[] = [video as MediaPickItem, ...rest, { type: 'photo', url: homePicture() }]
  if (kind === 'harmony') return onHarmony('openShortVideo', items, args)
  explainPermission('shortVideo')
  exec('MediaPlugin', 'openShortVideo', items, resolve, () => reject())
}

function androidOpenMedia({ kind, androidParams, resolve, reject }: PluginMethodArgs): void {
  if (kind !== 'android') return
  // Only photos get a new address; other items keep the `url` they came with.
  const items = itemsOf(androidParams).map((item) => (item.type === 'photo' ? { ...item, url: homePicture() } : item))
  explainPermission('media')
  exec('MediaPlugin', 'initUi', items, resolve, () => reject())
}

function saveImageDataToLibrary({ kind, androidParams, iosParams, resolve, reject }: PluginMethodArgs): void {
  const picture = androidParams as HTMLCanvasElement
  if (kind === 'harmony') return void callHandler('saveImageDataToLibrary', picture).then(resolve, reject)
  // Compares identity: Android and iOS must be given the very same canvas, otherwise the call ends
  // without an answer.
  if (androidParams !== iosParams) return
  whenReady(() => {
    if (kind === 'android') explainPermission('album')
    // Starting inside a promise turns an error thrown while getting the plug-in into a rejection,
    // so the caller hears of it.
    Promise.resolve()
      .then(() => plugin('album').save(picture))
      .then(resolve, reject)
  })
}

export const mediaMethods: PluginTable = { openMedia, openShortVideo, androidOpenMedia, saveImageDataToLibrary }
