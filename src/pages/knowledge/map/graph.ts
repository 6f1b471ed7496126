import { BRANCHES, type Branch, KINDS, type NodeKind, type RelatedItem } from './map.types'

export interface MapNode {
  /** Unique in the graph. */
  name: string
  showName: string
  disType: NodeKind
  /** Place of its branch among the colours. */
  category: number
  /** The node that it hangs from; the member on the first level. */
  parentId: string
  /** Level: 0 the member, 1 the branches. */
  index: number
  required?: number
  status?: number
}
export interface MapLink {
  source: string
  target: string
  /** Level of the child. */
  index: number
  disType: NodeKind
  /** To a node that stood there before: how the two hang together. */
  value?: string
}
export interface MapGraph {
  nodes: readonly MapNode[]
  links: readonly MapLink[]
  /** From the first level to the node that was tapped last. */
  path: readonly MapNode[]
}

const FIRST = 1

/** The member in the middle, the branches around. `texts`: what a branch is called. */
export function startGraph(memberId: string, branches: readonly Branch[], texts: (branch: Branch) => string): MapGraph {
  const nodes = branches.map((branch): MapNode => ({
    name: branch,
    showName: texts(branch),
    disType: KINDS[branch],
    category: BRANCHES.indexOf(branch),
    parentId: memberId,
    index: FIRST,
  }))
  const centre: MapNode = {
    name: memberId,
    showName: '',
    disType: KINDS.person,
    category: 0,
    parentId: '',
    index: 0,
  }
  return {
    nodes: [centre, ...nodes],
    links: nodes.map(({ name, disType }) => ({ source: memberId, target: name, index: FIRST, disType })),
    path: [],
  }
}

/** What stays when a node is tapped: all up to its own level. `isOpen`: its children stood there, so it is closed now. */
export function tapNode(graph: MapGraph, tapped: MapNode): { graph: MapGraph; isOpen: boolean } {
  const above = graph.path.filter(({ index }) => index < tapped.index)
  const isBelow = above.some(({ name }) => name === tapped.parentId)
  const stays = ({ index }: { index: number }) => index <= Math.max(FIRST, tapped.index)
  return {
    isOpen: graph.links.some(({ source }) => source === tapped.name),
    graph: {
      nodes: graph.nodes.filter(stays),
      links: graph.links.filter(stays),
      path: [...(isBelow ? above : []), tapped],
    },
  }
}

/** Hangs what is related to a node below it. What stands in the graph already only gets a link. */
export function addChildren(graph: MapGraph, parent: MapNode, items: readonly RelatedItem[]): MapGraph {
  const known = new Set(graph.nodes.map(({ name }) => name))
  const skipped = new Set([...graph.path.map(({ name }) => name), graph.nodes[0]?.name])
  const index = parent.index + 1
  const nodes: MapNode[] = []
  const links: MapLink[] = []
  for (const { id, name, disType, relationship, required, status } of items) {
    if (skipped.has(id)) continue
    const isThere = known.has(id)
    links.push({ source: parent.name, target: id, index, disType, ...(isThere && { value: relationship }) })
    if (isThere) continue
    known.add(id)
    const { category, name: parentId } = parent
    nodes.push({ name: id, showName: name, disType, category, parentId, index, required, status })
  }
  return { ...graph, nodes: [...graph.nodes, ...nodes], links: [...graph.links, ...links] }
}

const LINE = 9
const shortened = (text: string) => (text.length > LINE ? `${text.slice(0, LINE - 1)}…` : text)

/** A name in the few characters that a disc has room for, on two lines: Chinese ones anywhere, others between words. */
export function labelOf(name: string): string {
  if (!/[\u4e00-\u9fff]/.test(name)) {
    const [first = '', ...rest] = name.split(' ')
    return [first, rest.join(' ')].filter(Boolean).map(shortened).join('\n')
  }
  if (name.length <= 3) return name
  const cut = name.length === 4 ? 2 : 3
  return `${name.slice(0, cut)}\n${name.slice(cut, 6)}${name.length > 6 ? '...' : ''}`
}
