import type Quill from 'quill'

/** What doesn't count towards the limit: "space" any white space, "wrap" line breaks, "trim" white space at both ends. */
export type LengthRule = 'space' | 'wrap' | 'trim'

export function countText(text: string, rules: readonly LengthRule[] = []): number {
  let counted = text.replace(/\t/g, '    ')
  if (rules.includes('space')) counted = counted.replace(/\s/g, '')
  if (rules.includes('wrap')) counted = counted.replace(/\n/g, '')
  if (rules.includes('trim')) counted = counted.trim()
  return counted.length
}

/**
 * A full text takes nothing more: of what was just written, `from` there until so much is left `behind` it, goes what is
 * too much. What stood around it stays, also where it was too long before.
 */
export function cutWritten(quill: Quill, from: number, behind: number, countTooMany: () => number): void {
  for (let tooMany = 1; tooMany > 0;) {
    const end = quill.getLength() - behind
    tooMany = Math.min(countTooMany(), end - from)
    if (tooMany > 0) quill.deleteText(end - tooMany, tooMany, 'user')
  }
}
