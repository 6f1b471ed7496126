import type { CSSProperties } from 'vue'
import { parseJson } from '@/common/request/json'
import type { CanvasLayout, CanvasPageObject } from './canvas.types'

/** What something covers of a grid, counted from 0. */
export interface Cells {
  x: number
  y: number
  /** Columns and rows. */
  w: number
  h: number
}

const between = (first = 0, last = first) => last - first + 1

/** "0x9-6x17" is rows 0 to 9, columns 6 to 17. */
export function cellsOf(key: string): Cells {
  const [top, bottom, left, right] = (key.match(/\d+/g) ?? []).map(Number)
  return { x: left ?? 0, y: top ?? 0, w: between(left, right), h: between(top, bottom) }
}
export const keyOf = ({ x, y, w, h }: Cells): string => `${y}x${y + h - 1}-${x}x${x + w - 1}`

/** "24x12" and "24行12列" are 24 rows of 12 columns. */
export function sizeOf(density: string | undefined, fallback: { rows: number; columns: number }) {
  const [rows, columns] = (density?.match(/\d+/g) ?? []).map(Number)
  return { rows: rows || fallback.rows, columns: columns || fallback.columns }
}

/** The layout of a canvas; it may be stored as text, and damaged. */
export function layoutOf({ layout }: CanvasPageObject = {}): CanvasLayout {
  try {
    const read = typeof layout === 'string' ? parseJson<CanvasLayout | null>(layout) : layout
    return { ...read, renderList: Array.isArray(read?.renderList) ? read.renderList : [] }
  } catch (error) {
    console.warn('layout of a canvas', error)
    return { renderList: [] }
  }
}

const percent = (part: number, whole: number) => `${(part / whole) * 100}%`

/** Where a block stands on a computer: a cell is as high as it is wide. */
export const placeStyle = ({ x, y, w, h }: Cells, grid: { rows: number; columns: number }): CSSProperties => ({
  width: percent(w, grid.columns),
  paddingBottom: percent(h, grid.columns),
  top: percent(y, grid.rows),
  left: percent(x, grid.columns),
})
