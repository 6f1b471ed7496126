import { computed, shallowRef } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'
import type { ListPage } from '@/common/format/paging'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { drawGraph } from './drawGraph'
import { addChildren, type MapGraph, type MapNode, startGraph, tapNode } from './graph'
import { getRelated, hasRelated, mapTemplateInit } from './map.api'
import { type Branch, KINDS, type RelatedItem } from './map.types'
import { drawPortrait } from './portrait'

export const BRANCH_TEXTS: Record<Branch, string> = {
  content: 'mrl.103582',
  subordinate: 'mrl.103611',
  post: 'mrl.105173',
  position: 'mrl.05255',
  tags: 'mrl.103600',
  interested: 'mrl.103589',
}
/** So many children a node shows; the panel below goes on from there. */
export const PAGE_SIZE = 7

export type GetRelated = (query: { page: number; pageSize: number }) => Promise<ListPage<RelatedItem>>
/** The node that was tapped last, and how its panel asks for what is behind it. */
export interface OpenedNode {
  node: MapNode
  getList: GetRelated
}

export function useKnowledgeMap() {
  const graph = shallowRef<MapGraph>()
  const opened = shallowRef<OpenedNode>()

  async function start() {
    const member = root.global.currentUser
    const [{ branches = [], contentTypeInfo }, portrait] = await Promise.all([
      mapTemplateInit(),
      drawPortrait(member?.headPortraitPath).catch((error: unknown) => {
        console.warn('portrait', error)
        return undefined
      }),
    ])
    graph.value = startGraph(member?.id ?? '', branches, (branch) => t(BRANCH_TEXTS[branch]))
    opened.value = undefined
    const { electiveNum = 0, requiredNum = 0, electiveFinishNum = 0, requiredFinishNum = 0 } = contentTypeInfo ?? {}
    const all = electiveNum + requiredNum
    return { portrait, counts: all ? `${electiveFinishNum + requiredFinishNum}/${all}` : undefined }
  }
  const { face, data: centre, load } = useAnswer(start, { patience: 8000 })

  /** The graph and the panel ask for the first page at the same time: one request serves both. */
  function relatedTo(node: MapNode): GetRelated {
    let first: Promise<ListPage<RelatedItem>> | undefined
    return (query) => {
      if (query.page > 1) return getRelated(node, query)
      return (first ??= getRelated(node, query).finally(() => (first = undefined)))
    }
  }

  async function tap(name: string): Promise<void> {
    const standing = graph.value
    const node = standing?.nodes.find((one) => one.name === name)
    if (!standing || !node?.index) return
    const tapped = tapNode(standing, node)
    graph.value = tapped.graph
    const own = { node, getList: relatedTo(node) }
    opened.value = own
    if (tapped.isOpen || !hasRelated(node.disType)) return
    try {
      const { items } = await own.getList({ page: 1, pageSize: PAGE_SIZE })
      // Another node has been tapped since: its branch is what is shown.
      if (opened.value === own && graph.value === tapped.graph) graph.value = addChildren(tapped.graph, node, items)
    } catch (failure) {
      if (opened.value === own) showFailure(failure)
    }
  }

  return {
    face,
    load,
    opened,
    tap,
    /** The member's own content opens first. */
    openContent: () => tap(graph.value?.nodes.find(({ disType }) => disType === KINDS.content)?.name ?? ''),
    option: computed(() => graph.value && centre.value && drawGraph(graph.value, centre.value)),
  }
}
