import type { AreaStyle, CoverArea } from './cover.types'

export const lengthOf = (length?: string): number => Number.parseFloat(length ?? '') || 0

/** Breaks a text into lines that fit, each measured from its own start and never inside a character. */
export function wrapText(text: string, width: number, measure: (text: string) => number): string[] {
  const lines: string[] = []
  let line = ''
  for (const sign of text) {
    if (line && measure(line + sign) >= width) {
      lines.push(line)
      line = ''
    }
    line += sign
  }
  return line ? [...lines, line] : lines
}

/** What stands over and under the letters of a line. */
export function halfLeading(lineHeight: string | undefined, fontSize: number): number {
  const height = Number.parseFloat(lineHeight ?? '')
  if (Number.isNaN(height)) return 0
  const isFactor = height !== 0 && Number(lineHeight) === height
  return ((isFactor ? height * fontSize : height) - fontSize) / 2
}

export const isShown = ({ showConfig }: CoverArea, style: AreaStyle): boolean =>
  !showConfig || String(style[showConfig.code]) === String(showConfig.on)

/** Where an area may be dragged along one axis: a part of it stays on the cover. */
export function clampPlace(place: number, size: number, cover: number, surplus: string | number = 0): number {
  const kept = Math.trunc((Number.parseFloat(String(surplus)) || 0) * 0.01 * size)
  return Math.min(Math.max(place, kept - size), cover - kept)
}
