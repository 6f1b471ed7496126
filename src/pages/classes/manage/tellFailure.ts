import { errorMessage } from '@/common/feedback/errorCodes'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'

/** Why something wasn't saved; where the server doesn't say, these words. */
export function tellFailure(failure: unknown, words = 'mrl.102911'): void {
  console.warn('manage', failure)
  toast(errorMessage(failure, '') || t(words))
}
