import type { ChartOption } from '@/components/charts/chart'
import type { ChartSeries, ReadyChart } from '../boards.types'
import { fade } from './chartColors'
import { exact, numberFormatData } from './figures'

export interface DashChartOption {
  /** What the left and the right axis count. */
  leftUnit?: string
  rightUnit?: string
  /** Where the left axis ends by itself, as at 100 %. */
  leftUnitMax?: number
  series: ChartSeries[]
  legend?: string[]
  xAxis: string[]
  /** Behind each figure, as "%". */
  unit?: string
}

/** Names of axes, on the boards' dark ground. */
export const caption = { color: '#A9B4C6', fontSize: 11 }

/** So many labels have room on the smallest phone; of more a part is shown, and the rest is pulled into sight. */
const ROOM = 8

export const getOption = ({
  leftUnit = '',
  rightUnit = '',
  leftUnitMax,
  series,
  legend,
  xAxis,
  unit = '',
}: DashChartOption): ChartOption => {
  const isLong = xAxis.length > ROOM
  const axis = { type: 'value', axisLabel: { formatter: (value: number) => `${numberFormatData(value)}${unit}` } }
  const hasRight = series.some(({ yAxisIndex }) => yAxisIndex === 1)
  return {
    // Bars of one chart differ without their colours, too.
    aria: {
      enabled: true,
      label: { enabled: false },
      decal: { show: series.filter(({ type }) => type === 'bar').length > 1 },
    },
    tooltip: { trigger: 'axis', valueFormatter: (value: unknown) => `${exact(value)}${unit}` },
    legend: {
      show: Boolean(legend?.length),
      data: legend ?? [],
      type: 'scroll',
      top: 0,
      itemWidth: 16,
      itemHeight: 10,
    },
    grid: {
      top: (legend?.length ? 32 : 8) + (leftUnit ? 32 : 8),
      right: 8,
      bottom: isLong ? 40 : 8,
      left: 8,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    xAxis: { type: 'category', data: xAxis, axisLabel: { hideOverlap: true, width: 64, overflow: 'truncate' } },
    yAxis: [
      { ...axis, name: leftUnit, max: leftUnitMax, nameTextStyle: { ...caption, align: 'left' } },
      {
        ...axis,
        name: rightUnit,
        show: hasRight,
        splitLine: { show: false },
        nameTextStyle: { ...caption, align: 'right' },
      },
    ],
    dataZoom: isLong
      ? [{ type: 'slider', end: (ROOM / xAxis.length) * 100, height: 20, bottom: 4, showDetail: false }]
      : [],
    series,
  }
}

/** From the service come only the figures and names: how a chart behaves is not for it to say. */
export function joinOption(
  { legend, xAxis = [], series = [] }: ReadyChart = {},
  colours: readonly unknown[] = [],
): ChartOption {
  const own = [series].flat().map((one, n) => {
    const color = colours[n] ?? one.itemStyle?.color
    return {
      name: one.name,
      type: one.type,
      data: one.data,
      yAxisIndex: one.yAxisIndex,
      ...look(one.type, n),
      itemStyle: { color },
    }
  })
  return getOption({ legend, xAxis, series: own })
}

/** Lines of one chart differ by their marks, too. */
const MARKS = ['circle', 'rect', 'triangle', 'diamond']
const look = (type: ChartSeries['type'], n = 0) =>
  type === 'line'
    ? { smooth: true, symbol: MARKS[n % MARKS.length], symbolSize: 7, lineStyle: { width: 1 } }
    : { barMaxWidth: 10 }

export const bar = (name: string, data: unknown[], color: unknown): ChartSeries => ({
  name,
  type: 'bar',
  data,
  ...look('bar'),
  itemStyle: { color },
})
/** `isRight`: counted by the axis on the right. */
export const line = (name: string, data: unknown[], color: string, isRight = false): ChartSeries => ({
  name,
  type: 'line',
  data,
  yAxisIndex: isRight ? 1 : 0,
  ...look('line'),
  itemStyle: { color },
})
/** The area under a line, from this colour to nothing. */
export const filled = (series: ChartSeries, from: `rgba(${string})`): ChartSeries => ({
  ...series,
  areaStyle: { color: fade(from, { at: 0, to: from.replace(/[\d.]+\)$/, '0)') }) },
})
