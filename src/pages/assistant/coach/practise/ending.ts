import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import type { HttpFailure } from '@/common/request/http'

/** Why a practice can't go on, by error code. */
const ENDINGS: Record<string, string> = {
  860014: 'mrl.coach.noProject',
  860022: 'mrl.coach.noProject',
  860156: 'mrl.coach.noProject',
  860023: 'mrl.coach.noRecord',
  860106: 'mrl.coach.noQuestion',
  860354: 'mrl.coach.openedElsewhere',
}
const reasonOf = (failure: unknown) => ENDINGS[String((failure as Partial<HttpFailure>)?.body?.errorCode)]

/** Whether the practice is over with this failure; the member reads why, and the page goes. */
export function endPractice(failure: unknown): boolean {
  const reason = reasonOf(failure)
  if (!reason) return false
  void alertBox({ title: t('mrl.coach.hint'), message: t(reason) }).then(() => leavePage())
  return true
}
