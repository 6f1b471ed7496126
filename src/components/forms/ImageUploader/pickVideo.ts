import type { MediaPickItem, UploadedFile } from '@/contracts/media'
import { isVideo } from './isVideo'
import { pickFiles } from './pickFiles'
import { pictureOf } from './storePicture'

/** Seconds of the camera as texts: that is how containers take them. */
const VIDEO: MediaPickItem = {
  type: 'video',
  url: '',
  isLong: false,
  onlyAlbumVideo: true,
  keepRecordVideo: true,
  recordVideoOption: {
    isFrontCamera: false,
    flipCamera: true,
    lowerRecordTimeLimit: '3',
    upperRecordTimeLimit: '300',
    abortRecord: false,
    message: '',
  },
}
/** The cover of a video comes after it; some phones send none. */
const COVER = 3000

/** The phone lets the member choose or record a video for a text, and stores it; `put` gets it with its cover, and its bytes. */
export function pickVideo(
  put: (video: { src: string; poster: string }, size: number) => void,
  option: Partial<MediaPickItem> = {},
): Promise<void> {
  const item = { ...VIDEO, ...option }
  let video: UploadedFile | undefined
  function end(cover = video && pictureOf({ ...video, path: '' })): void {
    const stored = pictureOf(video, false)
    if (stored) put({ src: stored.address, poster: cover?.address ?? '' }, Number(video!.size) || 0)
    video = undefined
  }
  return pickFiles([{ ...item, num: 1 }], [{ ...item, canSelNum: 1 }], (files) => {
    for (const file of files) {
      if (!isVideo(file)) end(pictureOf(file, false))
      else {
        video = file
        setTimeout(end, COVER)
      }
    }
  })
}
