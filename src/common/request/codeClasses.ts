type Code = number | string | null | undefined

const FACE = [20151, 130001, 130002, 130003, 130004, 130005, 130006, 130007, 130008]
/** Left to the page that asked. */
const IGNORE = [
  100,
  31601,
  39201,
  40907,
  40909,
  40910,
  40911,
  40913,
  40919,
  40920,
  900401,
  860022,
  860023,
  860024,
  860114,
  860156,
  860321,
  861003,
  864039,
  ...FACE,
]
/** No resources. */
const EMPTY = [
  900005, 30117, 30126, 40206, 100005, 40308, 30520, 60104, 30151, 33023, 60100, 60105, 86012, 41303, 900920,
]
/** No permission. */
const AUTH = [10138, 30120, 40205, 40901, 40309, 30521, 80100, 30153, 39040, 700405, 700408, 190000]
const MEMBER_LIMIT = [40305]
const BASE = [
  900005, 30117, 30126, 40205, 40206, 100005, 40901, 40902, 40903, 40308, 40309, 40305, 30520, 30521, 30120, 30206,
  70307, 60104, 60111, 30151, 33023, 80100, 60105, 60100, 30153,
]

const oneOf =
  (codes: readonly number[]) =>
  (code: Code): boolean =>
    codes.some((known) => String(known) === String(code))

export const isEmptyCode = oneOf(EMPTY)
export const isAuthCode = oneOf(AUTH)
export const isHasFaceCode = oneOf(FACE)
export const isFlowLimitCode = oneOf([999001, 999002])

// No page needs these yet.

/** Only a number counts here; the other classes take a code as text too. */
export const isIgnoreCode = (code: Code): boolean => typeof code === 'number' && IGNORE.includes(code)
export const isMemberLimitCode = oneOf(MEMBER_LIMIT)
export const isHomeAbsentCode = oneOf([190003])
export const hasCode = oneOf([...BASE, ...EMPTY, ...AUTH, ...MEMBER_LIMIT, ...FACE])
