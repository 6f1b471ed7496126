import type { ChartOption } from '@/components/charts/chart'
import type { CoachMapNode, CoachProjectInfo } from '../coach.types'
import { classOf, DEGREES } from './degrees'

/** The project itself, in the middle. */
export const ROOT = '0'
/** A node with an icon, whose words are those of its parent. */
const POINT = 2

const parentOf = ({ parentId }: CoachMapNode) => parentId || ROOT

/** The part whose words the coach has for a node; empty: none were written. */
export function guidanceOwner(node: CoachMapNode, nodes: readonly CoachMapNode[]): string {
  const owner = node.levelType === POINT ? nodes.find(({ id }) => id === node.parentId) : node
  return owner?.guidanceFlag === 1 ? owner.id : ''
}

/** What is open after a tap. A node that closes takes all below it along; the root closes everything. */
export function toggle(open: ReadonlySet<string>, id: string, nodes: readonly CoachMapNode[]): Set<string> {
  if (id === ROOT) return new Set()
  const next = new Set(open)
  if (!open.has(id)) return next.add(id)
  const gone = [id]
  for (const one of gone) {
    next.delete(one)
    gone.push(...nodes.filter((node) => parentOf(node) === one && !gone.includes(node.id)).map((node) => node.id))
  }
  return next
}

/** The first level, and what hangs below the open ones. */
export const shownNodes = (nodes: readonly CoachMapNode[], open: ReadonlySet<string>): CoachMapNode[] =>
  nodes.filter((node) => !node.parentId || open.has(node.parentId))

const LENGTH = 10
export const shortName = (name = ''): string => (name.length > LENGTH ? `${name.slice(0, LENGTH)}...` : name)

/** Points differ by their shape as well. No pictures: the small overview can't draw them. */
const SHAPES = ['roundRect', 'diamond', 'emptyCircle']

const SIZES = { root: [36, 56], top: [22, 32], child: [10, 15], point: [15, 15] } as const

function drawNode(node: Partial<CoachMapNode> & { id: string }, isLit: boolean) {
  const category = classOf(node.masteryDegree)
  const { colour } = DEGREES[category]!
  const isPoint = node.levelType === POINT
  const kind = node.id === ROOT ? 'root' : isPoint ? 'point' : node.parentId ? 'child' : 'top'
  return {
    id: node.id,
    name: shortName(node.name),
    category,
    symbolSize: SIZES[kind][Number(isLit)],
    symbol: isPoint ? SHAPES[category] : 'circle',
    itemStyle: isLit ? { shadowBlur: 16, shadowColor: colour } : { shadowBlur: 0 },
    label: {
      show: true,
      fontSize: isLit ? 13 : 11,
      color: !isLit ? '#727475' : colour === '#D6DFE3' ? '#3C4448' : colour,
    },
  }
}

export interface MapLook {
  /** The node that was tapped last. */
  litId: string
  /** Names of the three classes. */
  texts: readonly string[]
  /** Where the project stands, in pixels. */
  middle: readonly [x: number, y: number]
}

export function drawMap(
  project: CoachProjectInfo,
  shown: readonly CoachMapNode[],
  { litId, texts, middle: [x, y] }: MapLook,
): ChartOption {
  const root = { id: ROOT, name: project.name, masteryDegree: project.masteryDegree }
  return {
    legend: { data: [...texts], bottom: 4, left: 8, icon: 'circle', itemWidth: 10, selectedMode: false },
    thumbnail: { right: 10, bottom: 28, width: 72, height: 56 },
    series: [
      {
        name: 'ai-coach',
        type: 'graph',
        layout: 'force',
        force: { edgeLength: [50, 50 + Math.min(100, shown.length * 2)], repulsion: 100, gravity: 0.001 },
        roam: true,
        zoom: 1.5,
        scaleLimit: { min: 0.6, max: 2 },
        autoCurveness: true,
        categories: DEGREES.map(({ colour }, at) => ({ name: texts[at], itemStyle: { color: colour } })),
        label: { position: 'right' },
        labelLayout: { hideOverlap: true },
        lineStyle: { color: 'source', curveness: 0.4 },
        emphasis: { disabled: true },
        // The chart takes its own size for the map only as long as the first node has no place.
        data: [
          ...shown.map((node) => drawNode(node, node.id === litId)),
          { ...drawNode(root, litId === ROOT), fixed: true, x, y },
        ],
        links: shown.map((node) => ({ source: parentOf(node), target: node.id })),
      },
    ],
  }
}
