/** An entry of a flat list that says below which other it stands. */
export interface TreeEntry {
  id: string
  parentId?: string | null
  sequence?: number
}
export type Branch<T> = T & { /** Names of those above, each with ">" behind. */ pname?: string; children: Branch<T>[] }

/** A category with those below it. */
export interface CategoryNode {
  id: string
  name: string
  parentId?: string | null
  children?: CategoryNode[] | null
}

/** What stands below `root`, in its order, as a tree. An entry that lies below itself is left out. */
export function getTree<T extends TreeEntry & { name?: string }>(
  list: readonly T[],
  root: { id: string; name?: string; pname?: string },
  above: readonly string[] = [],
): Branch<T>[] {
  const path = [...above, root.id]
  return list
    .filter(({ id, parentId }) => (parentId ?? '') === root.id && !path.includes(id))
    .map((entry) => {
      const named = { ...entry, ...(root.name && { pname: `${root.pname ?? ''}${root.name}>` }) }
      return { ...named, children: getTree(list, named, path) }
    })
    .sort((one, other) => (one.sequence ?? 0) - (other.sequence ?? 0))
}

/** The way from the top of a tree down to a node, without the node itself; undefined when it isn't there. */
export function wayTo(nodes: readonly CategoryNode[], id: string): CategoryNode[] | undefined {
  for (const node of nodes) {
    if (node.id === id) return []
    const way = wayTo(node.children ?? [], id)
    if (way) return [node, ...way]
  }
  return undefined
}

// No page needs these yet.

/** The whole of a flat list as a tree; on top stands whose parent isn't in it. The entries themselves get `children`. */
export function toTree<T extends Pick<TreeEntry, 'id' | 'parentId'> & { children?: T[] }>(list: readonly T[]): T[] {
  const entries = new Map(list.map((entry) => [entry.id, entry]))
  return list.filter((entry) => {
    const parent = entry.parentId ? entries.get(entry.parentId) : undefined
    if (!parent || parent === entry) return true
    ;(parent.children ??= []).push(entry)
    return false
  })
}

interface ChoiceEntry {
  id: string | number
  parentId?: string | number | null
  /** 2: a place that something can lie in. */
  levelType?: number
}
export interface Choice extends Omit<ChoiceEntry, 'id' | 'parentId'> {
  id: string
  key: string
  parentId?: string
  selectable?: boolean
  checkable?: boolean
  children?: Choice[]
}
/** As `toTree`, for trees to choose from. */
export const toTrees = (list: readonly ChoiceEntry[], isSelected = false, isChecked = false): Choice[] =>
  toTree(
    list.map(({ id, parentId, ...entry }) => ({
      ...entry,
      id: String(id),
      key: String(id),
      ...(parentId && { parentId: String(parentId) }),
      ...(isSelected && { selectable: entry.levelType === 2 }),
      ...(isChecked && { checkable: entry.levelType !== 2 }),
    })),
  )

interface IdNode<Node> {
  id: string | number
  children?: readonly Node[] | null
}
/** The node with that id, wherever in the trees it stands. */
export function findTreeNodeById<Node extends IdNode<Node>>(
  nodes: readonly Node[],
  id: string | number,
): Node | undefined {
  for (const node of nodes) {
    const found = String(node.id) === String(id) ? node : findTreeNodeById(node.children ?? [], id)
    if (found) return found
  }
  return undefined
}
