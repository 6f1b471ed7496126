import { root } from '../root'
import { addTexts, t } from '@/common/i18n/i18n'
import { isAuthCode, isEmptyCode } from '@/common/request/codeClasses'
import type { HttpFailure } from '@/common/request/http.types'
import en from './texts/en.json'
import zh_cn from './texts/zh_cn.json'

// With the entry, not loaded beside a page: a failure must be told without a network too.
addTexts({ zh_cn, en })

/** Of the codes, five are not the service's: no answer at all, a token that no longer counts, what the member may not do, more than the host lets through, and any failure. */
const NO_ANSWER = 0
const SIGNED_OUT = 401
const FORBIDDEN = 403
const TOO_LARGE = 413
const ANY_FAILURE = 3
/** Not there, or no longer. */
const GONE = 30117

/** A key ends with the code that it tells of. */
const table = Object.create(null) as Record<number | string, string | undefined>
for (const key of Object.keys(zh_cn)) table[key.slice(key.lastIndexOf('.') + 1)] = key
/** Sign-on refusals that mean the same to the member. */
for (const code of [90304, 90305, 90401, 90402, 90403, 90412, 90413, 90414, 90416, 90417, 90418])
  table[code] = table[90302]
table[900000] = table[ANY_FAILURE]
table[999002] = table[999001]
table[SIGNED_OUT] = table[90152]
table[FORBIDDEN] = table[700408]

/** Server error code → message key. */
export const errorCodeStrings: Readonly<Record<number | string, string | undefined>> = table

/**
 * What to tell the member: the table's message, else what the server itself says about its refusal, else the fallback's.
 * `isStrict` leaves out the server's own words.
 */
export function errorMessage(failure: unknown, fallbackCode: number | string = ANY_FAILURE, isStrict = false): string {
  // Without a network a page's code can't come either, and that failure has no status.
  const { status = root.isConnectNetwork ? undefined : NO_ANSWER, body } = (failure ?? {}) as Partial<HttpFailure>
  const isTelling = status !== undefined && [NO_ANSWER, SIGNED_OUT, FORBIDDEN, TOO_LARGE].includes(status)
  const general = isTelling ? errorCodeStrings[status] : undefined
  const key = errorCodeStrings[body?.errorCode ?? (isTelling ? status : fallbackCode)] ?? general
  if (!key && !isStrict && status === 422 && body?.message) return body.message
  // To try again later would be of no use.
  const kind = isAuthCode(body?.errorCode) ? FORBIDDEN : isEmptyCode(body?.errorCode) ? GONE : fallbackCode
  return t(key ?? errorCodeStrings[kind] ?? '')
}
