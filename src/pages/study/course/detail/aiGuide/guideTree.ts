import type { CoachMapNode } from '@/contracts/ai'

/** A part of the open file, with what the coach says about it once that was asked for. */
export interface DocumentGuideNode extends CoachMapNode {
  children: DocumentGuideNode[]
  isExpandContent: boolean
  isLoadedContent: boolean
  isLoading: boolean
  /** Clean markup, and the same as text. */
  content: string
  pureContent: string
}

const fresh = (node: CoachMapNode): DocumentGuideNode => ({
  ...node,
  children: [],
  isExpandContent: false,
  isLoadedContent: false,
  isLoading: false,
  content: '',
  pureContent: '',
})

/** A higher level comes first, whatever its order. */
const inOrder = (a: CoachMapNode, b: CoachMapNode) =>
  Number(b.levelType ?? 0) - Number(a.levelType ?? 0) || Number(a.order ?? 0) - Number(b.order ?? 0)

/** The top nodes. One whose parent is missing stands there too. */
export function listToTree(list: readonly CoachMapNode[]): DocumentGuideNode[] {
  const byId = new Map(list.map((node) => [node.id, fresh(node)]))
  const top: DocumentGuideNode[] = []
  for (const node of byId.values()) (byId.get(node.parentId ?? '')?.children ?? top).push(node)
  for (const { children } of byId.values()) children.sort(inOrder)
  return top.sort(inOrder)
}

/** Where the top node stands that covers this second; its end belongs to the next. */
export const nodeAt = (nodes: readonly CoachMapNode[], second: number): number =>
  nodes.findIndex(
    ({ newBeginTime, newEndTime }) =>
      newBeginTime != null && newEndTime != null && Number(newBeginTime) <= second && second < Number(newEndTime),
  )

/** Everything below a node, in reading order. */
export const below = (node: DocumentGuideNode, depth = 1): { node: DocumentGuideNode; depth: number }[] =>
  node.children.flatMap((child) => [{ node: child, depth }, ...below(child, depth + 1)])
