import { LATE } from '@/bridge/device/untilBack'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { isAndroid } from '@/common/platform/platform'
import { followPicker } from '@/components/forms/ImageUploader/pickFiles'
import { storeFile } from '@/components/forms/ImageUploader/storePicture'
import type { UploadedFile } from '@/contracts/media'
import { chooseFiles } from './chooseFiles'

const MANY = 3
const inLists = (files: UploadedFile[]) => JSON.stringify(files.map((file) => [file]))

/** The picker of Android stores the photos by itself. */
async function pickOnAndroid(num: number): Promise<string> {
  let stored = ''
  await followPicker(
    (answer, fail) =>
      dispatch('startPlugin', 'androidOpenMedia', {
        androidParams: [{ type: 'photo', num, url: '' }],
        androidSuc: answer,
        androidFailed: fail,
      }),
    (files) => (stored = inLists(files)),
    LATE,
  )
  return stored
}

/** Photos as the phone's picker hands them over: a JSON text with a list of stored files for each; empty when none was chosen. */
export async function pickPhotos({ mutil = false, isCamera = false }): Promise<string> {
  if (hasContainer() && isAndroid) return pickOnAndroid(mutil ? MANY : 1)
  const chosen = await chooseFiles({ isMany: mutil, isCamera })
  if (chosen.length > MANY) toast(t('mrl.person.photos', [MANY]))
  const files = chosen.slice(0, MANY)
  return files.length ? inLists(await Promise.all(files.map(storeFile))) : ''
}
