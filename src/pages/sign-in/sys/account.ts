import { loginRecordApi, pswUpdateWindowApi } from '@/common/api/start.api'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'

/** A session that ended while the app was away is noticed here, not at the member's next tap. */
export async function getLoginRecord(): Promise<void> {
  if (useLoginStore().isLogin) await loginRecordApi()
}

async function askForNewPassword(): Promise<void> {
  const { needUpdate, message } = await pswUpdateWindowApi()
  if (!needUpdate) return
  await alertBox({ message: message || t('mrl.resetPass.hint') })
  await openPage({ name: 'resetPass' })
}

let asking: Promise<void> | undefined
/**
 * Whoever still has the password of an administrator, or one that is too old, chooses another. The start of the app and
 * the home may ask at once: one notice is enough.
 */
export const getPswUpdateWindow = (): Promise<void> =>
  (asking ??= askForNewPassword().finally(() => (asking = undefined)))
