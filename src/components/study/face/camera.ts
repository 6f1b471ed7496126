import { untilBack } from '@/bridge/device/untilBack'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { isAndroid, isHarmony, isIOS } from '@/common/platform/platform'
import { getModuleCoverUrlNotCDN, isCloudFileOpen } from '@/common/settings/addresses'
import { decipher, readPickAnswer } from '@/components/forms/UploadFiles/pickAnswer'
import type { UploadedFile } from '@/contracts/media'

/** Browsers, and the web view of HarmonyOS, open the front camera through a file input. */
export const takesFiles = (): boolean => !hasContainer() || isHarmony

const asJpeg = (text: string) => `data:image/jpeg;base64,${text.replace(/\r\n/g, '')}`
/** Without the head of the data address. */
export const textOf = (photo: string): string => photo.slice(photo.indexOf(',') + 1)

/** The phone finds the face by itself. */
export const captureFace = (): Promise<string> =>
  new Promise((resolve, reject) => {
    const fail = () => reject(new Error('the phone took no photo'))
    const onAnswer = (text: unknown) =>
      typeof text === 'string' && text && !text.startsWith('error') ? resolve(asJpeg(text)) : fail()
    dispatch('startPlugin', 'faceDetectLogin', {
      androidSuc: onAnswer,
      androidFailed: fail,
      iosSuc: onAnswer,
      iosFailed: fail,
    }).catch(fail)
    // A camera that was only closed may say nothing.
    void untilBack().then(fail)
  })

const LARGEST = 960
/** A camera's photo, small enough for a train's network. */
export async function readPhoto(file: Blob): Promise<string> {
  const address = URL.createObjectURL(file)
  try {
    const image = new Image()
    await new Promise((resolve, reject) =>
      Object.assign(image, { onload: resolve, onerror: () => reject(new Error('not a picture')), src: address }),
    )
    const scale = Math.min(1, LARGEST / Math.max(image.naturalWidth, image.naturalHeight))
    const canvas = Object.assign(document.createElement('canvas'), {
      width: Math.round(image.naturalWidth * scale),
      height: Math.round(image.naturalHeight * scale),
    })
    canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
    return canvas.toDataURL('image/jpeg', 0.85)
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** The cloud store enciphers its paths, and finds a file only by the store that holds it. */
function addressOf({
  thumbnailPath,
  path,
  configId,
}: Pick<UploadedFile, 'path' | 'thumbnailPath' | 'configId'>): string {
  // iPhones write "<null>" for what is missing.
  const given = thumbnailPath && thumbnailPath !== '<null>' ? thumbnailPath : path
  return getModuleCoverUrlNotCDN(
    isCloudFileOpen() ? `${decipher(given)}${configId ? `?source=2&configId=${configId}` : ''}` : given,
  )
}

/** Stores a photo; resolves with its address. */
export async function storeFace(photo: string): Promise<string> {
  const [stored] = await dispatch(isCloudFileOpen() ? 'uploadBase64APIToCloud' : 'uploadBase64API', {
    contentType: 'image/png',
    fileName: `face-${Date.now()}.png`,
    body: textOf(photo),
  })
  if (!stored) throw new Error('the photo was not stored')
  return addressOf(stored)
}

/** The phone's camera takes one photo and stores it; nothing when the member leaves it. */
export const takeStoredPhoto = (onStart: () => void): Promise<string | undefined> =>
  new Promise((resolve, reject) => {
    const fail = () => reject(new Error('the phone did not store the photo'))
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      if (answer.kind === 'started') onStart()
      else if (answer.kind === 'nothing') resolve(undefined)
      else if (answer.kind === 'uploaded' && answer.files[0]) resolve(addressOf(answer.files[0]))
      else if (answer.kind === 'failed' || answer.kind === 'tooBig') fail()
    }
    dispatch('startPlugin', 'openMedia', {
      androidParams: [{ type: 'photo', num: 1, url: '', byCamera: true }],
      androidSuc: onAnswer,
      androidFailed: fail,
      iosParams: [{ type: 'photo', canSelNum: 1, url: '', mode: 'single', byCamera: true }],
      iosSuc: onAnswer,
      iosFailed: fail,
    }).catch(fail)
  })

const REFUSED = 0
const PATIENCE = 5000
/** Only Android tells beforehand that the app may not use the camera; elsewhere the first photo shows it. */
export async function mayUseCamera(): Promise<boolean> {
  if (!isAndroid || !hasContainer()) return true
  const asked = async () => {
    if (!(await dispatch('checkHandler', 'getCameraAndAudioPermission'))) return new Promise<never>(() => undefined)
    return Number(await dispatch('callHandler', 'getCameraAndAudioPermission')) !== REFUSED
  }
  const late = new Promise<true>((resolve) => setTimeout(resolve, PATIENCE, true))
  return Promise.race([asked().catch(() => true), late])
}
