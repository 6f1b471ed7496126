import type { ChartOption } from '@/components/charts/chart'
import type { ChartSeries, ReadyChart, SentNames } from '../boards.types'
import { fade, FURTHER } from './chartColors'
import { cut, exact, numberFormatData, toldName, widthOf } from './figures'

export interface DashChartOption {
  /** What the left and the right axis count. */
  leftUnit?: string
  rightUnit?: string
  /** Where the left axis ends by itself, as at 100 %. */
  leftUnitMax?: number
  series: ChartSeries[]
  legend?: string[]
  xAxis: string[]
  /** Longer names are cut under the axis; a tap tells them whole. */
  cutAt?: number
  /** Behind each figure, as "%". */
  unit?: string
}

/** Names of axes, on the boards' dark ground. */
export const caption = { color: '#A9B4C6', fontSize: 11 }

/** So many labels have room on the smallest phone; of more a part is shown, and the rest is pulled into sight. */
const ROOM = 8

const areDays = (labels: readonly string[]) => labels.every((label) => /^\d/.test(label))

/** Days and figures can be told from their neighbours, so some may be left out; of names every one is needed. */
function labelLook(labels: readonly string[], cutAt = Infinity) {
  const look = { width: 64, overflow: 'truncate', formatter: (label: string) => cut(label, cutAt) }
  if (areDays(labels)) return { ...look, hideOverlap: true }
  const widest = Math.max(...labels.map((label) => widthOf(cut(label, cutAt))))
  const isTight = Math.min(widest, look.width) * Math.min(labels.length, ROOM) > 200
  return { ...look, interval: 0, rotate: isTight ? 40 : 0 }
}

/** How many lines the names of the series take on the smallest phone. */
const legendLines = (names: readonly string[]) =>
  Math.ceil(names.reduce((sum, name) => sum + 34 + widthOf(name), 0) / 250)

const isWhole = (point: unknown) => {
  const value = point && typeof point === 'object' && 'value' in point ? point.value : point
  return Number.isInteger(Number(value ?? 0))
}

export const getOption = ({
  leftUnit = '',
  rightUnit = '',
  leftUnitMax,
  series,
  unit = '',
  cutAt,
  ...names
}: DashChartOption): ChartOption => {
  const legend = names.legend?.filter(Boolean) ?? []
  const xAxis = names.xAxis.map((name) => name ?? '')
  const isLong = xAxis.length > ROOM
  const part = (ROOM / xAxis.length) * 100
  // Of days the last ones count, of names the first.
  const range = areDays(xAxis) ? { start: 100 - part, end: 100 } : { start: 0, end: part }
  const lines = legendLines(legend)
  // Half a course or half a member would be on no axis.
  const minInterval = (side: number) =>
    series.every(({ yAxisIndex = 0, data }) => yAxisIndex !== side || data.every(isWhole)) ? 1 : undefined
  const axis = { type: 'value', axisLabel: { formatter: (value: number) => `${numberFormatData(value)}${unit}` } }
  const hasRight = series.some(({ yAxisIndex }) => yAxisIndex === 1)
  return {
    color: FURTHER,
    // Bars of one chart differ without their colours, too.
    aria: {
      enabled: true,
      label: { enabled: false },
      decal: { show: series.filter(({ type }) => type === 'bar').length > 1 },
    },
    tooltip: { trigger: 'axis', valueFormatter: (value: unknown) => `${exact(value)}${unit}` },
    legend: {
      show: legend.length > 0,
      data: legend,
      type: lines > 2 ? 'scroll' : 'plain',
      top: 0,
      itemWidth: 16,
      itemHeight: 10,
    },
    grid: {
      top: (lines ? 12 + 20 * (lines > 2 ? 1 : lines) : 8) + (leftUnit ? 32 : 8),
      right: 8,
      bottom: isLong ? 40 : 8,
      left: 8,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    xAxis: {
      type: 'category',
      data: xAxis,
      axisLabel: labelLook(xAxis, cutAt),
      axisPointer: { label: { formatter: ({ value }: { value: unknown }) => toldName(String(value)) } },
    },
    yAxis: [
      {
        ...axis,
        minInterval: minInterval(0),
        name: leftUnit,
        max: leftUnitMax,
        nameTextStyle: { ...caption, align: 'left' },
      },
      {
        ...axis,
        minInterval: minInterval(1),
        name: rightUnit,
        show: hasRight,
        splitLine: { show: false },
        nameTextStyle: { ...caption, align: 'right' },
      },
    ],
    dataZoom: isLong ? [{ type: 'slider', ...range, height: 20, bottom: 4, showDetail: false }] : [],
    series,
  }
}

/** What the lower axis counts, in a line of its own under its labels. */
export function withAxisName(option: ChartOption, name = ''): ChartOption {
  const grid = option.grid as { bottom: number }
  return {
    ...option,
    grid: { ...grid, bottom: grid.bottom + (name ? 20 : 0) },
    xAxis: { ...(option.xAxis as object), name, nameLocation: 'middle', nameGap: 28, nameTextStyle: caption },
  }
}

/** Of a point a tap tells the name, and below it both figures: across, then up. */
export const pointTip = {
  trigger: 'item',
  formatter: ({ name, value }: { name?: string; value: unknown }) =>
    [name && toldName(name), [value].flat().map(exact).join(' / ')].filter(Boolean).join('\n'),
}

function namesIn(sent: SentNames = []): string[] {
  const first = Array.isArray(sent) ? sent[0] : sent
  return first && typeof first === 'object' ? (first.data ?? []) : (sent as string[])
}

/** From the service come only the figures and names: how a chart behaves is not for it to say. */
export function joinOption(chart: ReadyChart | null | undefined, colours: readonly unknown[] = []): ChartOption {
  const { legend, xAxis, series = [] } = chart ?? {}
  const own = [series].flat().map((one, n) => {
    const color = colours[n] ?? one.itemStyle?.color
    return {
      name: one.name,
      type: one.type,
      data: one.data ?? [],
      yAxisIndex: one.yAxisIndex,
      ...look(one.type, n),
      itemStyle: { color },
    }
  })
  return getOption({ legend: namesIn(legend), xAxis: namesIn(xAxis), series: own })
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
