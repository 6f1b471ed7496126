import {
  AriaComponent,
  DatasetComponent,
  GeoComponent,
  GridComponent,
  LegendComponent,
  RadarComponent,
  TitleComponent,
  TooltipComponent,
  VisualMapComponent,
} from 'echarts/components'
import { init, registerMap, use, type ECharts, type EChartsCoreOption } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

export { registerMap }
export type { ECharts, EChartsCoreOption as ChartOption }

use([
  AriaComponent,
  DatasetComponent,
  GeoComponent,
  GridComponent,
  LegendComponent,
  RadarComponent,
  SVGRenderer,
  TitleComponent,
  TooltipComponent,
  VisualMapComponent,
])

const KINDS = {
  bar: () => import('./kinds/bar'),
  line: () => import('./kinds/line'),
  pie: () => import('./kinds/pie'),
  radar: () => import('./kinds/radar'),
  graph: () => import('./kinds/graph'),
  map: () => import('./kinds/map'),
  funnel: () => import('./kinds/funnel'),
  gauge: () => import('./kinds/gauge'),
  scatter: () => import('./kinds/scatter'),
  tree: () => import('./kinds/tree'),
}

/** The kinds of chart that an option draws, each with code of its own. */
export async function loadKinds(option: EChartsCoreOption): Promise<void> {
  const series = [option.series ?? []].flat() as { type?: keyof typeof KINDS }[]
  const kinds = [...new Set(series.map(({ type }) => type).filter((type) => type && type in KINDS))]
  use((await Promise.all(kinds.map((kind) => KINDS[kind!]()))).flatMap(({ chart }) => chart))
}

/** Hundreds of nodes that follow the finger are too much for elements of the page. */
export const rendererOf = (option: EChartsCoreOption): 'canvas' | 'svg' =>
  ([option.series ?? []].flat() as { type?: string }[]).some(({ type }) => type === 'graph') ? 'canvas' : 'svg'

/** Skins change the colours, so they are read from the page when the chart is drawn. */
export function drawChart(place: HTMLElement, renderer: 'canvas' | 'svg' = 'svg'): ECharts {
  const style = getComputedStyle(place)
  const colour = (name: string) => style.getPropertyValue(name).trim()
  const text = { color: colour('--text-2'), fontSize: 11 }
  const line = { lineStyle: { color: colour('--line') } }
  const axis = { axisLabel: text, axisLine: line, splitLine: line }
  return init(
    place,
    {
      color: [1, 2, 3, 4, 5].map((tile) => colour(`--on-tile-${tile}`)),
      textStyle: { fontFamily: style.fontFamily },
      legend: { textStyle: text },
      grid: { top: 24, right: 12, bottom: 28, left: 40 },
      categoryAxis: { ...axis, splitLine: { show: false } },
      valueAxis: axis,
      // Names come from members and services: as text they can't bring markup.
      tooltip: { renderMode: 'richText', confine: true },
    },
    { renderer },
  )
}
