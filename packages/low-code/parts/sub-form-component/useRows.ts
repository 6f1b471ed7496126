/*
 * Treats the rows of a sub-form as one field: takes them out of the stored value, judges their
 * required cells and writes them back together with their sums. `useField` holds the value and
 * gets the rules for emptiness and faults from here; `rows` follows what it shows, and `set` is
 * the way back. Which rows have been judged is kept by the page, not by this call.
 */
import { computed } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { PageComponent } from '@/contracts/lowCode'
import { useField } from '../../core/field/useField'
import { usePage } from '../../core/page'
import { useHolder } from '../../core/place'
import { plainValue, toRows } from '../../core/subForm/rowValues'
import { statisticsOf } from '../../core/subForm/statistics'
import type { ObjectField, SubFormSettings, SubTableRow, SubTableValue } from '../../core/subForm/subForm.types'
import { getI18nText } from '../../core/texts'
import { isEmptyValue, isRecord } from '../../core/values/paths'

const MOST = 10
/** The company's own numbers and sums come by themselves. */
export const isNeeded = ({ required, dataType = '' }: ObjectField): boolean =>
  Number(required) === 1 && !['STATISTICS', 'AUTO_NUMBER'].includes(dataType)

/** The rows of a sub-form. More than its limit may be stored: they all stay, only further ones are refused. */
export function useRows(compData: PageComponent<SubFormSettings>) {
  const attr = compData.compAttr
  const { requiredMsgI18n } = attr
  // The value may be a record with the rows under `subForm`, as `set` writes it, or the bare list.
  const rowsIn = (value: unknown) => (isRecord(value) ? value.subForm : value)
  const own = {
    ...compData,
    get compAttr() {
      return { ...compData.compAttr, requiredMessage: requiredMsgI18n?.zhCn, requiredMessageI18n: requiredMsgI18n }
    },
  }
  const fields = attr.showFields ?? []
  const { judged } = usePage()
  const { targetPage, fields: shown = [] } = (attr.renderMode === 'table' && attr.subPageConfig) || {}
  // Only table mode with a target page gives codes here. A required column that the page doesn't
  // show is not demanded, as the member could not fill it there.
  const onPage = targetPage?.id ? shown.map(({ code }) => code) : []
  const needed = fields.filter((one) => isNeeded(one) && onPage.includes(one.code))
  const { isStored } = useHolder()
  /** Rows that an action has brought may lack what only the member knows. */
  const isUnfilled = (row: SubTableRow) =>
    !judged.has(row.customId) && needed.some(({ code }) => isEmptyValue(plainValue(row[code])))
  const field = useField<SubTableValue>(
    { compData: own },
    {
      isEmpty: (value) => isEmptyValue(rowsIn(value)),
      check: (value) =>
        !isStored?.(attr.uid) && toRows(rowsIn(value), fields).some(isUnfilled) ? t('mrl.lowCode.required') : undefined,
    },
  )
  const rows = computed(() => toRows(rowsIn(field.showValue.value), fields))
  // `'60'` gives 60; a limit that is missing, zero or no number gives 10.
  const most = Number(attr.maxCount) || MOST

  return {
    field,
    rows,
    judged,
    most,
    isFull: computed(() => rows.value.length >= most),
    // Takes the whole list, not a single change, and doesn't look at the limit: whoever adds a row
    // asks `isFull` first.
    set(next: SubTableRow[]): void {
      field.update({ subForm: next, ...statisticsOf(attr.statisticList, next) })
    },
    tellFull: () => toast(getI18nText(attr.maxCountMsgI18n) || t('mrl.subForm.full', { most })),
  }
}
