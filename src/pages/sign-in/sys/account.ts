import { loginRecordApi, pswUpdateWindowApi } from '@/common/api/start.api'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { onSessionChange } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'

/** A session that ended while the app was away is noticed here, not at the member's next tap. */
export async function getLoginRecord(): Promise<void> {
  if (useLoginStore().isLogin) await loginRecordApi()
}

/** The start of the app and the home both ask; whoever may keep the password is asked about once. */
let asked: Promise<boolean> | undefined
onSessionChange(() => (asked = undefined))

/** Whoever still has the password of an administrator, or one that is too old, chooses another. */
export async function getPswUpdateWindow(): Promise<void> {
  const own = (asked ??= mayKeep())
  let isAnswered = false
  try {
    isAnswered = await own
  } finally {
    if (!isAnswered && asked === own) asked = undefined
  }
}

async function mayKeep(): Promise<boolean> {
  const { needUpdate, message } = await pswUpdateWindowApi()
  if (!needUpdate) return true
  await alertBox({ message: message || t('mrl.resetPass.hint') })
  await openPage({ name: 'resetPass' })
  return false
}
