import { fieldOf } from '../../base/figures'

const HOUR = 3600
/** What the figure counts: hours of study with two places, cut and not rounded; nothing while it isn't known. */
export function studentFigure(type: string, summary: object | null | undefined): number | undefined {
  const value = fieldOf(summary, type.replace(/Range$/, ''))
  return type === 'studyTimeRange' && value !== undefined ? Math.floor((value * 100) / HOUR) / 100 : value
}
