import { getThousandW } from '@/common/format/numbers'
import { fieldOf } from '../../base/figures'

/** Fields of the summary, for the whole time and for this year. */
const FIELDS: Record<number, readonly [total: string, year: string]> = {
  1: ['teachingTimeTotal', 'teachingTimeYearTotal'],
  2: ['teachingNumTotal', 'teachingNumYearTotal'],
  3: ['teachingCostTotal', 'teachingCostYearTotal'],
  4: ['satisfactionTotal', 'satisfactionYearTotal'],
  5: ['teachingFaceTotal', 'teachingFaceYearTotal'],
  6: ['genseeTotal', 'genseeYearTotal'],
  7: ['courseTotal', 'courseYearTotal'],
}
export const [TIME, COST] = [1, 3]
const HUNDREDTHS = [COST, 4]
const MOST = 999_999

/** In the designer. */
export const sampleFigures: Readonly<Record<number, number | string>> = {
  1: '999999+',
  2: 166,
  3: 2888,
  4: 100,
  5: 188,
  6: 168,
  7: 369,
}

export const fixNumber = (value: number): number | string => (!value ? 0 : value > MOST ? `${MOST}+` : value)

/** As the panel writes it: teaching time comes in minutes and is read in hours, cost and satisfaction come in hundredths. */
export function lecturerFigure(type: number, range: 0 | 1, summary: object | null | undefined): string {
  const value = fieldOf(summary, FIELDS[type]?.[range] ?? '')
  if (value === undefined) return '-'
  return getThousandW(
    fixNumber(type === TIME ? Math.round((value * 100) / 60) / 100 : HUNDREDTHS.includes(type) ? value / 100 : value),
  )
}
