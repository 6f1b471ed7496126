import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { codeOf } from '@/common/request/failure'

const IS_OVER = 80019

/** Says why a score wasn't taken. Once the time for scores is over there is nothing left to do on its page. */
export async function scoreRefused(failure: unknown, isLeft: () => boolean): Promise<void> {
  if (codeOf(failure) !== IS_OVER) return showFailure(failure)
  toast(t('mrl.1068068'))
  if (!isLeft()) await leavePage()
}
