import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { codeOf } from '@/common/request/failure'
import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'

/** Closes the keyboard first: some phones lay it over the page, and over whatever is said at its foot. */
export function tell(text: string, duration = 3000): void {
  const field = document.activeElement
  if (field instanceof HTMLInputElement) field.blur()
  toast(text, { duration })
}
export const note = (key: string): void => tell(t(key))

/** Only what the table has for a code; the server's own words may tell a stranger too much. */
export const showSignInFailure = (failure: unknown): void => tell(errorMessage(failure, undefined, true))

/** The table's words for a refusal; empty where it has none. */
export function tableMessage(failure: unknown): string {
  const key = errorCodeStrings[codeOf(failure)]
  return codeOf(failure) && key ? t(key) : ''
}

export const CODE_TOO_OFTEN = 'mrl.258493094415175680'
/** Why no code was sent. */
export function showCodeFailure(failure: unknown): void {
  if (codeOf(failure) === 90124) note(CODE_TOO_OFTEN)
  else showSignInFailure(failure)
}
/** The typed code is wrong or too old: another one may be asked for at once. */
export const isSpentCode = (failure: unknown): boolean => [90151, 90146].includes(codeOf(failure))
