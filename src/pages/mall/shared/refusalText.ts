import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import { codeOf, statusOf } from '@/common/request/failure'

/** What the service says about its refusal, or the end of the sign-in; the page's own word where nothing is said, as when the answer got lost. */
export function refusalText(failure: unknown, key: string): string {
  const code = codeOf(failure)
  const isSaid = Boolean(code && errorCodeStrings[code]) || [401, 422].includes(statusOf(failure))
  const text = errorMessage(failure)
  return isSaid && text !== errorMessage({ status: 500 }) ? text : t(key)
}
