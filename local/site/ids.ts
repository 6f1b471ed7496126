/** A number of nine digits for a word: what two areas call differently never gets the same ids. */
const numberOf = (word: string): number =>
  [...word].reduce((hash, letter) => (hash * 131 + letter.charCodeAt(0)) % 899_999_981, 7)

/** An id as the platform gives them: 19 digits, too long for a number, so that a lost digit shows. `kind` says what it is of, in a word. */
export const makeId = (kind: string, n: number): string =>
  `1${String(100_000_000 + numberOf(kind))}${String(290_000_001 + n * 17)}`
