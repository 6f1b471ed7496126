/*
 * Turns the map's nodes and links into the option of a force-directed graph chart. A node is drawn
 * in one of three ways: the member in the middle as a portrait, courses and subjects as pills, the
 * rest as discs. Colour comes from the node's category, light from the path that was tapped, and a
 * link takes both from the node it leads to.
 */
import { cut } from '@/common/format/cut'
import type { ChartOption } from '@/components/charts/chart'
import { type MapGraph, type MapNode, labelOf } from './graph'
import { KINDS } from './map.types'

/** Colour and tint of each branch, in their order. */
const COLOURS = [
  ['rgba(226, 117, 20, 1)', 'rgba(223, 140, 47, 0.1)'],
  ['rgba(21, 185, 214, 1)', 'rgba(40, 220, 222, 0.1)'],
  ['rgba(21, 153, 67, 1)', 'rgba(57, 204, 108, 0.1)'],
  ['rgba(230, 52, 73, 1)', 'rgba(230, 84, 101, 0.1)'],
  ['rgba(136, 133, 233, 1)', 'rgba(136, 133, 233, 0.1)'],
  ['rgba(210, 85, 56, 1)', 'rgba(246, 130, 103, 0.1)'],
] as const
const WHITE = '#fff'

/** A disc in the branch's colour; a bright ring says that the member is there. */
function disc(colour: string, isLit: boolean): string {
  const ring = isLit
    ? `<circle cx="50" cy="50" r="49" fill="${colour}" opacity=".35"/><circle cx="50" cy="50" r="41" fill="${WHITE}"/>`
    : `<circle cx="50" cy="50" r="46" fill="${colour}" opacity=".18"/>`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="140" height="140" viewBox="0 0 100 100">${ring}<circle cx="50" cy="50" r="38" fill="${colour}"/></svg>`
  // The SVG holds quotes, spaces and, in the bright ring, a "#", which would cut a raw data
  // address short; encoding keeps it whole.
  return `image://data:image/svg+xml,${encodeURIComponent(svg)}`
}

const isPill = ({ disType }: Pick<MapNode, 'disType'>) => disType === KINDS.course || disType === KINDS.subject
/** The chart reads braces and strokes as marks of its own. */
const plain = (text: string) => text.replace(/[{}|]/g, ' ')

/** Courses and subjects: their name in a pill over a dot. */
function pill(node: MapNode, isLit: boolean) {
  // The category is used directly as an index, so a branch added to BRANCHES needs a pair in
  // COLOURS as well, or this line throws.
  const [colour, tint] = COLOURS[node.category]!
  const { required, status = 0 } = node
  const name = cut(node.showName, 12)
  // Nothing required, or 0, leaves the counts out. With 5 required and no status the pill reads
  // "5/0".
  const counts = required ? `{count|${required}/${status}}` : ''
  return {
    symbol: 'rect',
    symbolSize: [180, 30],
    symbolOffset: [0, '-52%'],
    itemStyle: { color: 'transparent' },
    label: {
      show: true,
      position: 'inside',
      lineHeight: 32,
      formatter: `{name|${plain(name)}}${counts}\n{dot|}`,
      rich: {
        name: {
          color: isLit ? WHITE : colour,
          backgroundColor: isLit ? colour : tint,
          fontSize: 10,
          padding: 8,
          borderRadius: 25,
        },
        count: { color: colour, fontSize: 10, padding: [0, 0, 0, 6] },
        dot: { width: 5, height: 5, backgroundColor: colour, borderRadius: 5, lineHeight: 8 },
      },
    },
  }
}

/**
 * Discs of the first level are 70 wide, lit or not; deeper ones grow from 55 to 65 when lit. Only
 * unlit discs below the first level use the chart's plain circle, the others get the SVG with a
 * ring.
 */
function round(node: MapNode, isLit: boolean, label: string) {
  const [colour] = COLOURS[node.category]!
  const isFirst = node.index === 1
  const size = isFirst ? 70 : isLit ? 65 : 55
  return {
    symbol: isFirst || isLit ? disc(colour, isLit) : 'circle',
    symbolSize: size,
    itemStyle: { color: colour },
    label: { show: true, position: 'inside', color: WHITE, fontSize: 12, formatter: plain(label) },
  }
}

export interface Centre {
  /** Data address of the member's picture; none: a plain disc. */
  portrait?: string
  /** "2/5" under the member's own content. */
  counts?: string
}

export function drawGraph({ nodes, links, path }: MapGraph, { portrait, counts }: Centre): ChartOption {
  // Light and colour are looked up by name, which works because a name stands for one node only.
  // The sets are built once, before nodes and links are gone through.
  const lit = new Set(path.map(({ name }) => name))
  const colourOf = new Map(nodes.map(({ name, category }) => [name, COLOURS[category]![0]]))
  const drawn = nodes.map((node) => {
    const isLit = lit.has(node.name)
    const common = { name: node.name, category: node.category, draggable: false }
    // Only the member has index 0. This has to come before the other cases, which would give the
    // middle a branch's look.
    if (!node.index)
      return {
        ...common,
        symbol: portrait ? `image://${portrait}` : 'circle',
        symbolSize: 80,
        itemStyle: { opacity: 1 },
        label: { show: false },
      }
    if (isPill(node)) return { ...common, ...pill(node, isLit) }
    const hasCounts = node.disType === KINDS.content && counts
    // Four Chinese characters leave room for a line below them.
    const label = hasCounts && node.showName.length <= 4 ? node.showName : labelOf(node.showName)
    return { ...common, ...round(node, isLit, hasCounts ? `${label}\n${counts}` : label) }
  })
  const edges = links.map(({ source, target, disType, value }) => {
    const isLit = lit.has(target)
    const color = colourOf.get(target)
    // Light comes first: a lit link is 2.8 wide whatever it leads to. Otherwise links to pills,
    // and those with a value, which lead to a node that stood there before, are thin at 0.9, and
    // the rest are 1.4.
    const width = isLit ? 2.8 : isPill({ disType }) || value !== undefined ? 0.9 : 1.4
    return { source, target, lineStyle: { color, width, ...(isLit && { shadowBlur: 20, shadowColor: color }) } }
  })
  return {
    animationDuration: 500,
    animationEasingUpdate: 'quinticInOut',
    series: [
      {
        type: 'graph',
        layout: 'force',
        force: { repulsion: 800, edgeLength: 150 },
        roam: 'move',
        nodeScaleRatio: 0,
        emphasis: { disabled: true },
        data: drawn,
        links: edges,
      },
    ],
  }
}
