import { untilBack } from '@/bridge/device/untilBack'
import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { isIOS } from '@/common/platform/platform'
import type { MediaPickItem, UploadedFile } from '@/contracts/media'
import { readPickAnswer } from '../UploadFiles/pickAnswer'
import { PHOTO_LIMIT } from '../UploadFiles/pickItems'
import { tellTooBig } from '../UploadFiles/tellTooBig'

/** Some containers never tell how an upload ended. */
const PATIENCE = 60_000

/**
 * Follows the answers of a picker of the phone, which uploads by itself. `take` gets the files of each answer: the cover
 * of a video comes in one of its own. Settles with the first, or when the member is back without one; what comes later
 * is taken all the same.
 */
export function followPicker(
  open: (answer: (raw: unknown) => void, fail: () => void) => Promise<unknown>,
  take: (files: UploadedFile[]) => void,
  /** Milliseconds that an upload may take to begin, for whoever can't take its files any later. */
  patience = 0,
): Promise<void> {
  return new Promise((resolve, reject) => {
    let lowerMask: (() => void) | undefined
    const end = () => {
      lowerMask?.()
      resolve()
    }
    const fail = () => {
      lowerMask?.()
      reject(new Error('the phone did not store the file'))
    }
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      if (answer.kind === 'started')
        return void masked(
          () =>
            new Promise<void>((lower) => {
              lowerMask?.()
              lowerMask = lower
              setTimeout(end, PATIENCE)
            }),
        )
      if (answer.kind === 'failed') return fail()
      if (answer.kind === 'tooBig') tellTooBig(PHOTO_LIMIT)
      else if (answer.kind === 'uploaded') take(answer.files)
      else if (answer.kind !== 'nothing') return undefined
      end()
    }
    open(onAnswer, fail).catch(fail)
    void untilBack(patience).then(() => {
      if (!lowerMask) resolve()
    })
  })
}

/** Android's list first, the iPhone's second. */
export const pickFiles = (
  androidParams: MediaPickItem[],
  iosParams: MediaPickItem[],
  take: (files: UploadedFile[]) => void,
): Promise<void> =>
  followPicker(
    (answer, fail) =>
      dispatch('startPlugin', 'openMedia', {
        androidParams,
        androidSuc: answer,
        androidFailed: fail,
        iosParams,
        iosSuc: answer,
        iosFailed: fail,
      }),
    take,
  )
