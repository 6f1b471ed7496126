/*
 * Turns the rows of a table into its sums and counts. One function computes the value for both
 * exports, so the number that the page reads and the text in the footer come from the same sum. An
 * empty table gives the page zeros, but the footer nothing.
 */
import { getI18nText } from '../texts'
import { settingsOf } from '../values/display'
import { withoutRest } from '../values/numbers'
import { isEmptyValue } from '../values/paths'
import type { StatisticDefinition, SubTableRow } from './subForm.types'

/**
 * Empty cells and text that is no number count as 0, so one of them can't turn the sum into NaN.
 */
const numberOf = (value: unknown) => (isEmptyValue(value) ? 0 : Number(value) || 0)
function valueOf({ code, showField = code }: StatisticDefinition, rows: SubTableRow[]): number {
  if (code === 'customLineCount') return rows.length
  return withoutRest(rows.reduce((sum, row) => sum + numberOf(row[showField]), 0))
}

/** What the page reads of a table: a number under the code of each statistic. */
export const statisticsOf = (statistics: StatisticDefinition[] | undefined, rows: SubTableRow[]) =>
  Object.fromEntries((statistics ?? []).map((one) => [one.code, valueOf(one, rows)]))

/** The line under the table, by column. */
export function footerData(
  statistics: StatisticDefinition[] | undefined,
  rows: SubTableRow[],
): Record<string, string | undefined> {
  if (!rows.length) return {}
  const textOf = (statistic: StatisticDefinition) => {
    const value = valueOf(statistic, rows)
    const places = Number(settingsOf(statistic).precision ?? 2)
    const text = statistic.dataType === 'DECIMAL' ? value.toFixed(places) : String(value)
    return `${getI18nText(statistic.nameI18n)} ${text} ${getI18nText(statistic.unitI18n)}`.trim()
  }
  // Keyed by column; a count without one keeps its code.
  return Object.fromEntries((statistics ?? []).map((one) => [one.showField ?? one.code, textOf(one)]))
}
