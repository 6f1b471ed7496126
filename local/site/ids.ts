/** An id as the platform gives them: 19 digits, too long for a number, so that a lost digit shows. Areas take a `kind` from 100 on for what only they know. */
export const makeId = (kind: number, n: number): string => `13865${String(kind).padStart(4, '0')}${String(7_290_000_001 + n * 17)}`
