import { promiseTimeout } from '@vueuse/core'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'

/** Some phones say nothing of a picture that they save: nobody waits for them longer than that. */
const PATIENCE = 3000

/** Puts a picture into the phone's album, which may refuse. The member hears of it whenever the phone tells. */
export async function toAlbum(method: 'saveImageDataToLibrary' | 'saveImageByUrl', picture: unknown): Promise<void> {
  const outcome = new Promise<void>((resolve) => {
    const onSaved = () => {
      toast(t('mrl.105104'))
      resolve()
    }
    const onRefused = (reason: unknown) => {
      console.warn('album', reason)
      toast(t('mrl.105105'))
      resolve()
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
  await Promise.race([outcome, promiseTimeout(PATIENCE)])
}
