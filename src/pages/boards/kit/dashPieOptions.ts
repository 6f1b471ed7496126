import type { ChartOption } from '@/components/charts/chart'
import { chartColors, FURTHER } from './chartColors'
import { cut, exact, toldName } from './figures'

export interface DashPieInput {
  data: { name: string; value: number }[]
  /** Behind each name: the figure, or its share of all. */
  note?: 'value' | 'share'
  /** Names that stand in the legend whether there is a slice or not. */
  legend?: string[]
  radius?: [string, string]
}

/** Made afresh for each chart: what one sets stays with it. Larger slices reach further out. */
export function getOption({ note = 'share', legend, radius = ['18%', '56%'], ...input }: DashPieInput): ChartOption {
  // The service may know neither.
  const data = input.data.map(({ name, value }) => ({ name: name ?? '-', value: value ?? 0 }))
  const all = data.reduce((sum, { value }) => sum + value, 0)
  const share = (value?: number) => `${value === undefined || !all ? 0 : ((value / all) * 100).toFixed(2)}\u00a0%`
  const valueOf = (name: string) => data.find((slice) => slice.name === name)?.value
  const told = (name: string) => (note === 'value' ? exact(valueOf(name) ?? 0) : share(valueOf(name)))
  return {
    color: FURTHER,
    aria: { enabled: true, label: { enabled: false }, decal: { show: true } },
    tooltip: {
      trigger: 'item',
      formatter: ({ name, value }: { name: string; value: number }) =>
        `${toldName(name)}: ${exact(value)} (${share(value)})`,
    },
    legend: {
      type: 'scroll',
      orient: 'vertical',
      left: '55%',
      top: 'middle',
      itemWidth: 10,
      itemHeight: 10,
      data: legend ?? data.map(({ name }) => name),
      formatter: (name: string) => `${cut(name, 20)}  ${told(name)}`,
      textStyle: { width: 96, overflow: 'break', lineHeight: 13 },
    },
    series: [
      {
        type: 'pie',
        roseType: 'radius',
        radius,
        // Of nothing no one has a share.
        stillShowZeroSum: false,
        emptyCircleStyle: { color: '#39404F' },
        center: ['28%', '50%'],
        label: { show: false },
        itemStyle: { borderColor: '#262A35', borderWidth: 1 },
        data: data.map((slice, n) => ({ ...slice, itemStyle: { color: chartColors.blue.pie[n] } })),
      },
    ],
  }
}
