import { promiseTimeout } from '@vueuse/core'
import { masked } from '@/common/feedback/masked'
import type { MediaPickItem, RecordVideoOption } from '@/contracts/media'
import { isVideo } from './isVideo'
import { pickFiles } from '../ImageUploader/pickFiles'
import { pictureOf, type StoredPicture } from '../ImageUploader/storePicture'

/** The phone's camera, for whoever writes. Seconds as texts: that is how containers take them. */
export const recording: RecordVideoOption = {
  isFrontCamera: false,
  flipCamera: true,
  lowerRecordTimeLimit: '3',
  upperRecordTimeLimit: '300',
  abortRecord: false,
  message: '',
}
const VIDEO: MediaPickItem = {
  type: 'video',
  url: '',
  isLong: false,
  onlyAlbumVideo: true,
  keepRecordVideo: true,
  recordVideoOption: recording,
}
/** The cover of a video comes after it; some phones send none. */
const COVER = 3000

/** The phone lets the member choose or record a video for a text, and stores it; `put` gets it with its cover, and its bytes. */
export function pickVideo(
  put: (video: { src: string; poster: string }, size: number) => void,
  option: Partial<MediaPickItem> = {},
): Promise<void> {
  const item = { ...VIDEO, ...option }
  let tellCover: ((cover?: StoredPicture) => void) | undefined
  /** Covers the page meanwhile: nobody shall send the text without its video. */
  const awaitCover = () =>
    masked(() =>
      Promise.race([new Promise<StoredPicture | undefined>((tell) => (tellCover = tell)), promiseTimeout(COVER)]),
    )
  return pickFiles([{ ...item, num: 1 }], [{ ...item, canSelNum: 1 }], (files) => {
    for (const file of files) {
      const stored = pictureOf(file, false)
      if (!isVideo(file)) tellCover?.(stored)
      else if (stored)
        void awaitCover().then((cover) =>
          put(
            { src: stored.address, poster: (cover || pictureOf({ ...file, path: '' }))?.address ?? '' },
            Number(file.size) || 0,
          ),
        )
    }
  })
}
