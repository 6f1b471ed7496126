/*
 * Checks that the row count and sums of a table are there with no component mounted: once when a
 * stored record is converted into form values, once when rows are written into a page by path. The
 * page is built by hand from one form that holds one table. A last case takes the summing alone,
 * with large amounts whose cents must come out exact.
 */
import { expect, test } from 'vitest'
import type { PageComponent } from '@/contracts/lowCode'
import { saasValue2formValue } from '../field/records'
import { createPage } from '../page'
import { setValueByPath } from '../values/write'
import { statisticsOf } from './statistics'

const statisticList = [{ code: 'costs', showField: 'cost', dataType: 'DECIMAL' }, { code: 'customLineCount' }]
const lines = {
  compName: 'sub-form-component',
  compAttr: {
    uid: 'lines',
    renderMode: 'table',
    fieldCode: 'lines',
    showFields: [{ code: 'cost', dataType: 'DECIMAL' }],
    statisticList,
  },
} as PageComponent
const form = { compName: 'form-component', compAttr: { uid: 'form', childList: [[lines]] } } as unknown as PageComponent
const rows = [
  { id: '1', cost: 60.1 },
  { id: '2', cost: 60.2 },
]

test('the page finds the sums of a table from the start: of a stored record, and of rows that an action brings', () => {
  expect(saasValue2formValue({ lines: rows }, form)).toMatchObject({ lines: { costs: 120.3, customLineCount: 2 } })
  const page = createPage({ pageId: '1' })
  page.pageInfor = [form]
  const place = [2, 'form', 'formChildComponent', 'lines', 'subForm']
  setValueByPath(page, place, rows)
  expect(page.saasData.form).toMatchObject({ value: { lines: { subForm: rows, costs: 120.3, customLineCount: 2 } } })
  // Taking the rows away must bring the sums to 0, not leave 120.3 standing.
  setValueByPath(page, place, null)
  expect(page.saasData.form).toMatchObject({ value: { lines: { costs: 0, customLineCount: 0 } } })
})

test('sums of millions have no rests, either', () => {
  const rowsOf = (...costs: number[]) => costs.map((cost, id) => ({ customId: String(id), cost }))
  expect(statisticsOf(statisticList, rowsOf(15_749_800.79, 19_414_757.66)).costs).toBe(35_164_558.45)
})
