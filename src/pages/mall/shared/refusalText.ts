import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import { codeOf, statusOf } from '@/common/request/failure'

/** What the service says about its refusal; the page's own word where it says nothing, as when the answer got lost. */
export function refusalText(failure: unknown, key: string): string {
  const code = codeOf(failure)
  return (code && errorCodeStrings[code]) || statusOf(failure) === 422 ? errorMessage(failure) : t(key)
}
