import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { isAndroid } from '@/common/platform/platform'
import { storeFile } from '@/components/forms/ImageUploader/storePicture'
import type { UploadedFile } from '@/contracts/media'
import { readPickAnswer } from '@/components/forms/UploadFiles/pickAnswer'
import { chooseFiles } from './chooseFiles'

const MANY = 3
const inLists = (files: UploadedFile[]) => JSON.stringify(files.map((file) => [file]))

/** The picker of Android stores the photos by itself. */
function pickOnAndroid(num: number): Promise<string> {
  return new Promise((resolve, reject) => {
    let lowerMask = () => undefined as void
    const fail = () => {
      lowerMask()
      reject(new Error('the phone did not store the photos'))
    }
    const onAnswer = (raw: unknown) => {
      const answer = readPickAnswer(raw)
      if (answer.kind === 'failed') return fail()
      if (answer.kind === 'started') return void masked(() => new Promise<void>((lower) => (lowerMask = lower)))
      if (answer.kind !== 'uploaded' && answer.kind !== 'nothing') return undefined
      lowerMask()
      resolve(answer.kind === 'uploaded' ? inLists(answer.files) : '')
    }
    dispatch('startPlugin', 'androidOpenMedia', {
      androidParams: [{ type: 'photo', num, url: '' }],
      androidSuc: onAnswer,
      androidFailed: fail,
    }).catch(fail)
  })
}

/** Photos as the phone's picker hands them over: a JSON text with a list of stored files for each; empty when none was chosen. */
export async function pickPhotos({ mutil = false, isCamera = false }): Promise<string> {
  if (hasContainer() && isAndroid) return pickOnAndroid(mutil ? MANY : 1)
  const chosen = await chooseFiles({ isMany: mutil, isCamera })
  if (chosen.length > MANY) toast(t('mrl.person.photos', [MANY]))
  const files = chosen.slice(0, MANY)
  return files.length ? inLists(await Promise.all(files.map(storeFile))) : ''
}
