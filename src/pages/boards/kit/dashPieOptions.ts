import type { ChartOption } from '@/components/charts/chart'
import { chartColors } from './chartColors'
import { exact } from './figures'

export interface DashPieInput {
  data: { name: string; value: number }[]
  /** Behind each name: the figure, or its share of all. */
  note?: 'value' | 'share'
  /** Names that stand in the legend whether there is a slice or not. */
  legend?: string[]
  radius?: [string, string]
}

/** Made afresh for each chart: what one sets stays with it. Larger slices reach further out. */
export function getOption({ data, note = 'share', legend, radius = ['18%', '56%'] }: DashPieInput): ChartOption {
  const all = data.reduce((sum, { value }) => sum + value, 0)
  const share = (value?: number) => `${value === undefined || !all ? 0 : ((value / all) * 100).toFixed(2)}\u00a0%`
  const valueOf = (name: string) => data.find((slice) => slice.name === name)?.value
  const told = (name: string) => (note === 'value' ? exact(valueOf(name) ?? 0) : share(valueOf(name)))
  return {
    aria: { enabled: true, label: { enabled: false }, decal: { show: true } },
    tooltip: {
      trigger: 'item',
      // Braces and strokes are marks of the chart's own.
      formatter: ({ name, value }: { name: string; value: number }) =>
        `${name.replace(/[{}|]/g, ' ')}: ${exact(value)} (${share(value)})`,
    },
    legend: {
      type: 'scroll',
      orient: 'vertical',
      left: '55%',
      top: 'middle',
      itemWidth: 10,
      itemHeight: 10,
      data: legend ?? data.map(({ name }) => name),
      formatter: (name: string) => `${name}  ${told(name)}`,
      textStyle: { width: 96, overflow: 'break' },
    },
    series: [
      {
        type: 'pie',
        roseType: 'radius',
        radius,
        center: ['28%', '50%'],
        label: { show: false },
        itemStyle: { borderColor: '#262A35', borderWidth: 1 },
        data: data.map((slice, n) => ({ ...slice, itemStyle: { color: chartColors.blue.pie[n] } })),
      },
    ],
  }
}
