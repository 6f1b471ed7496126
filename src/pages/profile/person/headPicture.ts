/*
 * Gets a new head picture and gives it back in the form readSmall makes. Inside the app's
 * container the phone picks and uploads, reporting its progress through callbacks; elsewhere a
 * file field picks and storeFile uploads. Both ways give undefined when nothing was chosen.
 */
import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { hasContainer } from '@/common/platform/container'
import { isIOS } from '@/common/platform/platform'
import { readSmall, storeFile } from '@/components/forms/ImageUploader/storePicture'
import type { MediaPickItem } from '@/contracts/media'
import { readPickAnswer } from '@/components/forms/UploadFiles/pickAnswer'
import { PHOTO_LIMIT } from '@/components/forms/UploadFiles/pickItems'
import { tellTooBig } from '@/components/forms/UploadFiles/tellTooBig'
import { chooseFiles } from './chooseFiles'

/** Its id names the file to the server. */
export type HeadPicture = ReturnType<typeof readSmall>

/** Some phones never tell how an upload ended. */
const PATIENCE = 30_000

const shared: MediaPickItem = { type: 'photo', url: '', imgSizeLimit: PHOTO_LIMIT, allowsEditing: true }

/** The phone lets the member take or choose a picture and stores it; nothing when they leave it. */
function pickOnPhone(): Promise<HeadPicture | undefined> {
  return new Promise((resolve, reject) => {
    // Does nothing until an upload starts, so that end can call it at any time.
    let lowerMask = () => undefined as void
    // Wraps resolve or reject so that the mask is lowered before the promise settles, whichever
    // way the phone answers.
    const end =
      <T>(settle: (value: T) => void) =>
      (value: T) => {
        lowerMask()
        settle(value)
      }
    const fail = end((reason: unknown) => reject(reason ?? new Error('the phone did not store the picture')))
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw, isIOS)
      // The phone may answer several times: this one only raises the mask and leaves the promise
      // open. The mask lasts as long as the inner promise, whose resolver is kept as lowerMask.
      if (answer.kind === 'started')
        return void masked(
          () =>
            new Promise<void>((lower) => {
              // A second start lowers the mask of the first, whose resolver would otherwise be
              // lost.
              lowerMask()
              lowerMask = lower
              // After 30 seconds only the mask goes; a later answer can still settle the promise.
              setTimeout(lower, PATIENCE)
            }),
        )
      if (answer.kind === 'tooBig') tellTooBig(PHOTO_LIMIT)
      if (answer.kind === 'nothing' || answer.kind === 'tooBig') return end(resolve)(undefined)
      if (answer.kind === 'failed') return fail(undefined)
      // Answers of any other kind are ignored, and the wait goes on.
      if (answer.kind !== 'uploaded') return undefined
      return end(resolve)(answer.files[0] && readSmall(answer.files[0]))
    }
    dispatch('startPlugin', 'openMedia', {
      androidParams: [{ ...shared, num: 1 }],
      iosParams: [{ ...shared, canSelNum: 1, mode: 'single' }],
      androidSuc: onAnswer,
      androidFailed: fail,
      iosSuc: onAnswer,
      iosFailed: fail,
    }).catch(fail)
  })
}

export async function pickHeadPicture(): Promise<HeadPicture | undefined> {
  if (hasContainer()) return pickOnPhone()
  const [file] = await chooseFiles()
  return file && readSmall(await storeFile(file))
}
