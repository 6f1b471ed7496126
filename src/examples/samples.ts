/*
 * Holds the arguments that the examples hand to the phone: upload addresses, items to pick, file
 * paths and a watermark. Addresses are put together inside functions, so the backend's address is
 * read at each call and not when the module loads.
 */
import { indexApi, uploadAPI } from '@/common/api/sysPaths'
import { isIOS } from '@/common/platform/platform'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import type { MediaPickItem } from '@/contracts/media'

const at = (path: string) => joinUrl(getLocalBackendUrl(), path)

export function uploadAddresses() {
  // `videoKey` is the transforming address with an open query: it ends in `?fileKey=`, and the key
  // itself still has to be appended.
  const { uploadVideo, uploadVideoWithTransform, uploadPhoto, uploadFileWithCut } = uploadAPI()
  return {
    video: at(uploadVideo),
    transformed: at(uploadVideoWithTransform),
    photo: at(uploadPhoto),
    file: at(uploadFileWithCut),
    homePicture: at(indexApi().homeImgUpload_URL),
    videoKey: `${at(uploadVideoWithTransform)}?fileKey=`,
  }
}

/** One item of each kind. */
export function mediaItems(): (MediaPickItem & { url_ios?: string })[] {
  const to = uploadAddresses()
  return [
    { type: 'photo', num: 5, mode: 'multiple', url: to.homePicture, url_ios: to.photo, keyurl: to.videoKey },
    { type: 'file', num: 2, url: to.file, keyurl: to.videoKey },
    { type: 'video', num: 5, mode: 'multiple', requiredTransform: true, url: to.transformed, keyurl: to.videoKey },
  ]
}

export const appFolder = (): string =>
  isIOS
    ? 'file:///var/mobile/Containers/Data/Application/app/Documents/'
    : 'file:///storage/emulated/0/Android/data/app/files/'
/**
 * Without scheme or leading slash, unlike `appFolder`. The walk writes its test files to the same
 * path, so both have to change together.
 */
const CAMERA = 'storage/emulated/0/DCIM/Camera'
export const pdfFile = `${CAMERA}/pdf_test.pdf`
export const epubFile = `${CAMERA}/epub_test.epub`
export const videoFile = `${CAMERA}/video_test.mp4`
/**
 * A stored path, not an address: to load the picture, `savePicture` first resolves it with
 * `getResourceUrl`.
 */
export const storedPicture = 'default/M00/pictures/workshop.webp'

const text = '示例水印'
/**
 * Every `open` is off and `influence` is empty, while the parts are filled in, so the whole shape
 * goes to the phone and into local storage. The walk looks for `horseRaceLamp` in the stored text.
 */
export const watermark = {
  influence: [],
  appscreen: false,
  video: {
    open: false,
    barrage: { preType: '1', text, select: true },
    horseRaceLamp: { preType: '0', text, select: true },
    imageWatermark: { file: storedPicture, opacity: '70', select: true },
  },
  fileBookImag: {
    open: false,
    type: '1',
    file: storedPicture,
    preType: '3',
    text,
    opacityText: '70',
    opacityImg: '50',
  },
  examPaper: { open: false, type: '1', file: storedPicture, preType: '0', text, opacityText: '20', opacityImg: '20' },
}
