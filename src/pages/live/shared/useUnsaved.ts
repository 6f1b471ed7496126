import { confirmBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useLeaveQuestion } from '@/common/navigation/leaveQuestion'

/** Asks before a form is left that was written in. `settle`: as it stands now nothing would be lost. */
export function useUnsaved(form: object): { settle: () => void } {
  let kept = JSON.stringify(form)
  useLeaveQuestion(
    () =>
      JSON.stringify(form) === kept ||
      confirmBox({ message: t('mrl.live.leave'), confirmButtonText: t('mrl.live.leaveNow'), danger: true }),
  )
  return { settle: () => void (kept = JSON.stringify(form)) }
}
