/*
 * Brings the canvas renderer along with the graph series, as `rendererOf` chooses canvas for
 * graphs and chart.ts registers only SVG.
 */
import { GraphChart } from 'echarts/charts'
import { CanvasRenderer } from 'echarts/renderers'

export const chart = [GraphChart, CanvasRenderer]
