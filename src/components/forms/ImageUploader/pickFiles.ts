import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { isIOS } from '@/common/platform/platform'
import type { MediaPickItem, UploadedFile } from '@/contracts/media'
import { readPickAnswer } from '../UploadFiles/pickAnswer'

/** Some containers never tell how an upload ended. */
const PATIENCE = 60_000

/**
 * Follows the answers of a picker of the phone, which uploads by itself. `take` gets the files of each answer: the cover
 * of a video comes in one of its own. Settles with the first, or when the member leaves the picker.
 */
export function followPicker(
  open: (answer: (raw: unknown) => void, fail: () => void) => Promise<unknown>,
  take: (files: UploadedFile[]) => void,
): Promise<void> {
  return new Promise((resolve, reject) => {
    let lowerMask = () => undefined as void
    const fail = () => {
      lowerMask()
      reject(new Error('the phone did not store the file'))
    }
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      if (answer.kind === 'started')
        return void masked(
          () =>
            new Promise<void>((end) => {
              lowerMask()
              lowerMask = end
              setTimeout(end, PATIENCE)
            }),
        )
      if (answer.kind === 'failed' || answer.kind === 'tooBig') return fail()
      if (answer.kind !== 'uploaded' && answer.kind !== 'nothing') return undefined
      lowerMask()
      if (answer.kind === 'uploaded') take(answer.files)
      resolve()
    }
    open(onAnswer, fail).catch(fail)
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
