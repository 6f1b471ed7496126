import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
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

/** Whether the practice is over with a failure; the member reads why, and the page goes. */
export function useEnding(): (failure: unknown) => boolean {
  const isLeft = useLeft()
  return (failure) => {
    const reason = reasonOf(failure)
    if (!reason || isLeft()) return false
    void alertBox({ title: t('mrl.coach.hint'), message: t(reason) }).then(() => (isLeft() ? undefined : leavePage()))
    return true
  }
}
