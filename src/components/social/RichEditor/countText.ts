/** What doesn't count towards the limit: "space" any white space, "wrap" line breaks, "trim" white space at both ends. */
export type LengthRule = 'space' | 'wrap' | 'trim'

export function countText(text: string, rules: readonly LengthRule[] = []): number {
  let counted = text.replace(/\t/g, '    ')
  if (rules.includes('space')) counted = counted.replace(/\s/g, '')
  if (rules.includes('wrap')) counted = counted.replace(/\n/g, '')
  if (rules.includes('trim')) counted = counted.trim()
  return counted.length
}

/** Where a text has to end that is too long; pictures take one place each and never count. */
export function endOfText(ops: readonly { insert?: unknown }[], most: number, rules: readonly LengthRule[]): number {
  let at = 0
  let before = ''
  for (const { insert } of ops) {
    if (typeof insert !== 'string') {
      at++
      continue
    }
    const all = before + insert
    if (countText(all, rules) > most) {
      // By halves: counted sign by sign, a pasted book would hold the phone up.
      let [fits, not] = [0, insert.length]
      while (not - fits > 1) {
        const middle = (fits + not) >> 1
        if (countText(before + insert.slice(0, middle), rules) > most) not = middle
        else fits = middle
      }
      return at + fits
    }
    before = all
    at += insert.length
  }
  return at
}
