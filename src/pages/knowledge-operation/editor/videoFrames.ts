import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'
import { uploadPicture, type StoredPicture } from '@/components/forms/ImageUploader/storePicture'

const PATIENCE = 15_000
const USUAL = { width: 320, height: 240 }

const once = (video: HTMLVideoElement, event: string) =>
  new Promise<void>((resolve, reject) => {
    const late = setTimeout(() => reject(new Error(`no ${event}`)), PATIENCE)
    const end = (settle: () => void) => () => (clearTimeout(late), settle())
    video.addEventListener(event, end(resolve), { once: true })
    video.addEventListener(
      'error',
      end(() => reject(video.error ?? new Error('the video does not play'))),
      { once: true },
    )
  })

/** Pictures out of a video: `places` gives the seconds, once it is known how long it is. `take` gets each as it comes. */
export async function drawFrames(
  address: string,
  places: (duration: number) => number[],
  take: (picture: File, n: number) => void,
): Promise<void> {
  const video = Object.assign(document.createElement('video'), {
    crossOrigin: 'anonymous',
    muted: true,
    playsInline: true,
    preload: 'auto',
  })
  try {
    // iPhones load no more than this by themselves.
    const isReady = once(video, 'loadedmetadata')
    video.src = address
    await isReady
    const canvas = document.createElement('canvas')
    canvas.width = video.videoWidth || USUAL.width
    canvas.height = video.videoHeight || USUAL.height
    let n = 0
    for (const second of places(Number.isFinite(video.duration) ? video.duration : 0)) {
      const isThere = once(video, 'seeked')
      video.currentTime = second
      await isThere
      canvas.getContext('2d')!.drawImage(video, 0, 0, canvas.width, canvas.height)
      const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
      if (picture) take(new File([picture], `random-cover-${Date.now()}.png`, { type: 'image/png' }), n++)
    }
  } finally {
    video.removeAttribute('src')
    video.load()
  }
}

/** A stored video plays from its own site: the content network lets nobody draw. */
export const drawableAddress = (path: string): string => getModuleCoverUrlNotCDN(`/${path.replace(/^\//, '')}`)

/** One frame of a video, stored as a cover; nothing where it can't be drawn. `second`: 1 where none is given. */
export async function cutVideoCover(address: string, second = 1): Promise<StoredPicture | undefined> {
  if (!address) return undefined
  let picture: File | undefined
  try {
    await drawFrames(
      address,
      (duration) => [Math.min(second || 1, duration / 2 || 0)],
      (drawn) => (picture = drawn),
    )
  } catch (error) {
    console.warn('cover', error)
  }
  return picture && uploadPicture(picture)
}
