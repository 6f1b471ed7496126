import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { errorCodeStrings, errorMessage } from '../errorCodes'

/** The notices of the sign-in pages stay a little longer than others. */
export const note = (key: string): void => toast(t(key), { duration: 3000 })

/** Only what the table has for a code; the server's own words may tell a stranger too much. */
export const showSignInFailure = (failure: unknown): void => toast(errorMessage(failure, undefined, true), { duration: 3000 })

/** The code of a refusal; 0 for every other failure. */
export const codeOf = (failure: unknown): number => Number((failure as { body?: { errorCode?: unknown } } | null)?.body?.errorCode ?? 0) || 0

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
