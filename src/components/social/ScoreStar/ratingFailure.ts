import { t } from '@/common/i18n/i18n'
import type { HttpFailure } from '@/common/request/http.types'
import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'

/** Why a rating was not saved; a code that nobody has a text for is named, so that it can be asked about. */
export function ratingFailure(failure: unknown): string {
  const { errorCode, message } = (failure as Partial<HttpFailure> | undefined)?.body ?? {}
  if (!errorCode) return errorMessage(failure)
  const key = errorCodeStrings[errorCode]
  return key ? t(key) : `${message ?? ''} errorCode:${errorCode}`
}
