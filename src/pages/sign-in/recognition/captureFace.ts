import { untilBack } from '@/bridge/device/untilBack'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'

/** The phone's own camera finds the face. Resolves with the picture as text, or with nothing when there was none: the member knows why then. */
export async function captureFace(): Promise<string | undefined> {
  if (!hasContainer()) return void toast(t('mrl.recognition.phoneOnly'), { position: 'middle' })
  const answer = await new Promise<unknown>((resolve) => {
    const failed = () => resolve('error')
    dispatch('startPlugin', 'faceDetectLogin', {
      androidSuc: resolve,
      iosSuc: resolve,
      androidFailed: failed,
      iosFailed: failed,
    }).catch(failed)
    // A camera that was only closed may say nothing.
    void untilBack().then(failed)
  })
  if (typeof answer === 'string' && answer && answer !== 'error') return answer
  toast(t('mrl.214151091921752064'), { position: 'middle', duration: 1000 })
  return undefined
}

/** The picture travels as it is, behind its enciphered length. */
export const imageText = (picture: string, encrypt: (text: string) => string): string =>
  `${encrypt(String(picture.length))}#${picture}`
