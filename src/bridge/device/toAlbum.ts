import { promiseTimeout } from '@vueuse/core'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'

/** The phone may ask the member first. */
const PATIENCE = 30_000

/** Puts a picture into the phone's album, which may refuse; a phone that says nothing of it is given up, without a word to the member. */
export async function toAlbum(method: 'saveImageDataToLibrary' | 'saveImageByUrl', picture: unknown): Promise<void> {
  const outcome = new Promise<string>((resolve) => {
    const onSaved = () => resolve('mrl.105104')
    const onRefused = (reason: unknown) => {
      console.warn('album', reason)
      resolve('mrl.105105')
    }
    dispatch('startPlugin', method, {
      androidParams: picture,
      androidSuc: onSaved,
      androidFailed: onRefused,
      iosParams: picture,
      iosSuc: onSaved,
      iosFailed: onRefused,
    }).catch(onRefused)
  })
  const key = await Promise.race([outcome, promiseTimeout(PATIENCE)])
  if (key) toast(t(key))
}
