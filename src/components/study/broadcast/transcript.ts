import type { SubtitleCue } from './cues'

/** Lines of the transcript are so high. */
export const LINE = 38
/** No more sentences than this are drawn, however long the transcript is. */
export const DRAWN = 20
/** Longer paragraphs are broken, so that every piece of the text keeps its lines wherever the drawing begins. */
const LONGEST = 6

export interface Paragraph {
  cues: SubtitleCue[]
  isFirst: boolean
  isLast: boolean
}

export function toParagraphs(cues: readonly SubtitleCue[]): Paragraph[] {
  const paragraphs: Paragraph[] = []
  cues.forEach((cue, n) => {
    const isFirst = !n || cue.group !== cues[n - 1]?.group
    const open = paragraphs[paragraphs.length - 1]
    const isLast = n === cues.length - 1 || cue.group !== cues[n + 1]?.group
    if (!open || isFirst || open.cues.length === LONGEST) paragraphs.push({ cues: [cue], isFirst, isLast })
    else {
      open.cues.push(cue)
      open.isLast = isLast
    }
  })
  return paragraphs
}

/** Where each paragraph begins, and behind them where the last one ends. What was never drawn is taken for a line a sentence. */
export function topsOf(paragraphs: readonly Paragraph[], heights: ReadonlyMap<number, number>): number[] {
  let top = 0
  return [0, ...paragraphs.map(({ cues }, n) => (top += heights.get(n) ?? cues.length * LINE))]
}

/** What is drawn at this scroll position: from the paragraph at the upper edge on. */
export function drawnAt(
  paragraphs: readonly Paragraph[],
  tops: readonly number[],
  scrollTop: number,
): { first: number; end: number } {
  const below = tops.findIndex((top) => top > scrollTop)
  const first = below < 0 ? Math.max(0, paragraphs.length - 1) : Math.max(0, below - 1)
  let end = first
  let count = 0
  for (const { cues } of paragraphs.slice(first, first + DRAWN)) if ((count += cues.length) <= DRAWN) end++
  return { first, end }
}
