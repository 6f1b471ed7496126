import type { TreeItem } from '@/components/lists/TreeNode/treeItem'
import type { OrganizationItem } from './organizations.api'

export interface DepartmentNode extends TreeItem {
  id: string
  children?: DepartmentNode[]
  /** No department stands below it. */
  isLeaf: boolean
}
const nodeOf = ({ id, name = '', isParent }: OrganizationItem): DepartmentNode => ({
  id,
  title: name,
  isLeaf: !isParent,
})

/** `convert`: the tree of a flat list; whose parent isn't in the list stands on top. */
export function toTree(items: OrganizationItem[]): DepartmentNode[] {
  const nodes = new Map(items.map((item) => [item.id, nodeOf(item)]))
  const top: DepartmentNode[] = []
  for (const { id, parentId } of items) {
    const node = nodes.get(id)!
    const parent = parentId && parentId !== id ? nodes.get(parentId) : undefined
    if (!parent) top.push(node)
    else {
      parent.isLeaf = false
      ;(parent.children ??= []).push(node)
    }
  }
  for (const node of top) node.open = Boolean(node.children)
  return top
}

/** What was found below a department when it was opened. */
export function addChildren(node: DepartmentNode, items: OrganizationItem[]): void {
  node.isLeaf = !items.length
  if (items.length) Object.assign(node, { children: items.map(nodeOf), open: true })
}
