import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import type { TabItem } from '@/components/frame/TabsMenu/tabItem'

/** A tab of the recommendations. */
export interface Column extends TabItem {
  type: number
  /** The same: the tab bar goes by it. */
  num: number
  name: string
  /** Every member has it, and in this place. */
  fixed: boolean
  /** Kind of resource that its recommendations are limited to, as rows name it in `cateid`. */
  recomType?: number
}

export const FOLLOW = 1
export const RECOMMEND = 2
export const HOT = 3

const KINDS: Record<number, [name: string, scene: string, recomType?: number]> = {
  [FOLLOW]: ['mrl.105082', 'follow'],
  [RECOMMEND]: ['mrl.105092', 'recommend'],
  [HOT]: ['mrl.1065675', 'hot'],
  4: ['mrl.105055', 'course', 1],
  5: ['mrl.105075', 'subject', 2],
  6: ['mrl.105100', 'knowledge', 4],
  7: ['mrl.105138', 'question', 9],
  8: ['mrl.105059', 'live', 3],
  9: ['mrl.113572', 'train', 8],
  10: ['mrl.1065676', 'race', 5],
  11: ['mrl.105051', 'survey', 7],
  12: ['mrl.105054', 'exam', 6],
  // Everything that has no column of its own.
  13: ['mrl.105089', 'other', 0],
  14: ['mrl.105081', 'article', 11],
}
const FIXED = [FOLLOW, RECOMMEND, HOT]
/** In the order in which they are offered. */
const ADDABLE = [4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 13]

/** The scene that requests and reports of a tab name. */
export const modeCodes: Record<number, string> = Object.fromEntries(
  Object.entries(KINDS).map(([type, [, scene]]) => [type, scene]),
)

const columnOf = (type: number): Column => ({
  type,
  num: type,
  name: t(KINDS[type]![0]),
  fixed: FIXED.includes(type),
  recomType: KINDS[type]![2],
})

/** The member's columns, behind those that everybody has. */
export const navOf = (chosen: readonly number[]): Column[] => [...FIXED, ...chosen].map(columnOf)
/** What can still be added. */
export const restOf = (chosen: readonly number[]): Column[] =>
  ADDABLE.filter((type) => !chosen.includes(type)).map(columnOf)

/** The stored list; what is no column any more is left out. */
export function readColumns(text: string | null | undefined): number[] {
  const stored = readText<unknown>(text, [])
  return Array.isArray(stored) ? [...new Set(stored.map(Number))].filter((type) => ADDABLE.includes(type)) : []
}
