import type { Delta, default as Quill } from 'quill'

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
 * A full text takes nothing more: of what `written` has put in goes what is too much, behind what `clean` takes out of it.
 * What stood around it stays.
 */
export function cutWritten(quill: Quill, written: Delta, countTooMany: () => number, clean?: () => void): void {
  const length = quill.getLength()
  const from = Number(written.ops[0]?.retain) || 0
  const behind = length - written.transformPosition(from)
  clean?.()
  for (let tooMany = 1; tooMany > 0;) {
    const end = quill.getLength() - behind
    tooMany = Math.min(countTooMany(), end - from)
    // Rare characters and emoji are two signs: half of one can't be stored.
    if (tooMany > 0 && /[\uD800-\uDBFF]$/.test(quill.getText(from, end - tooMany - from))) tooMany++
    if (tooMany > 0) quill.deleteText(end - tooMany, tooMany, 'user')
  }
  // The engine leaves the caret where the browser had it: one would write on elsewhere.
  if (quill.getLength() < length && quill.hasFocus())
    queueMicrotask(() => quill.setSelection(quill.getLength() - behind, 0, 'silent'))
}
