import type { ParamConfigItem } from '@/contracts/lowCode'
import { readText } from '@/common/stored'

/** The designer stores lists as they are or as JSON text; a damaged one is empty. */
export function listOf<Item = ParamConfigItem>(items: Item[] | string | null | undefined): Item[] {
  const list = typeof items === 'string' ? readText<unknown>(items, []) : items
  return Array.isArray(list) ? (list as Item[]) : []
}

interface Leaf {
  id?: string | number
  /** 0: it stands on top. */
  parentId?: string | number
}
/** Parameters that are stored one beside another, as a tree (`formatRenderParams`). One whose parent is missing is left out. */
export const treeOf = <Item extends Leaf & { children?: Item[] }>(items: Item[], parentId = '0'): Item[] =>
  items
    .filter((item) => String(item.parentId ?? 0) === parentId)
    .map((item) => {
      const children = item.id ? treeOf(items, String(item.id)) : []
      return { ...item, ...(children.length && { children }) }
    })
