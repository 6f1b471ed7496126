import type { ParamConfigItem } from '@/contracts/lowCode'
import { readText } from '@/common/stored'

/** The designer stores lists as they are or as JSON text; a damaged one is empty. */
export function listOf<Item = ParamConfigItem>(items: Item[] | string | null | undefined): Item[] {
  const list = typeof items === 'string' ? readText<unknown>(items, []) : items
  return Array.isArray(list) ? (list as Item[]) : []
}
