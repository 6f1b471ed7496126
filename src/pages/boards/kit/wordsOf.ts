/*
 * Puts a chart into one sentence for each series, joined by ". ", with every point written as its
 * label and exact figure.
 */
import type { ChartOption } from '@/components/charts/chart'
import { exact } from './figures'

interface Drawn {
  name?: string
  type: string
  data?: unknown[]
}
/**
 * A point may be bare or an object with a value; [21.23, 4900] reads "21.23 / 4,900".
 */
const valueOf = (point: unknown) => {
  const value = point && typeof point === 'object' && 'value' in point ? point.value : point
  return Array.isArray(value) ? value.map(exact).join(' / ') : exact(value)
}
const nameOf = (point: unknown) => (point as { name?: string } | null)?.name ?? ''

/** A chart in words, for whoever hears it: every name with its figure. */
export function wordsOf({ series, xAxis }: ChartOption): string {
  // Without axis labels, as in pies, each point's own name is used.
  const labels = (xAxis as { data?: string[] } | undefined)?.data ?? []
  return (series as Drawn[])
    .map(({ name, data = [] }) => {
      const points = data.map((point, n) => `${labels[n] ?? nameOf(point)} ${valueOf(point)}`)
      return `${name ? `${name}: ` : ''}${points.join(', ')}`
    })
    .join('. ')
}
