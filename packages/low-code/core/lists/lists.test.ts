/*
 * Checks how lists build their queries, keep filter values within their rules and load their
 * pages. The first tests call plain functions with small configurations. The paging tests use
 * hand-made loaders that record their requests or hold back their answers, so that the number,
 * order and timing of requests can be checked as well as the rows.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import {
  choose,
  filterFieldOf,
  givenValues,
  readBound,
  settledRange,
  unfinished,
  type FilterField,
} from './filterFields'
import { readCount } from './listRequest'
import { askedOf, boundByCode, criteriaOf, NO_VALUE, sortValue, tabValues } from './query'
import { inOneRequest, useRecordPages, type LoadRecords } from './recordPages'

/**
 * Paths such as [1, 'ids'] find these values by name.
 */
const context = {
  VarMap: {
    paramList: [
      { id: 'ids', name: 'ids', value: '1,2' },
      { id: 'one', name: 'one', value: '7' },
      { id: 'none', name: 'none', value: '' },
    ],
  },
}

test('a list is asked with search, sort and conditions under their codes; nothing that stands empty', () => {
  // One criterion for each case: `a` and `b` are split into lists, `c` is empty and drops out, `d`
  // asks for records without a value, `e` shows that 0 is kept, and `f` begins with 99 and so
  // names nothing of the page.
  const criteria = criteriaOf({
    subCriteria: [
      { subCriteria: [{ code: 'a', operator: 'in', rightType: 2, rightFieldPath: [1, 'ids'] }] },
      {
        subCriteria: [
          { code: 'b', operator: 'in', rightType: 2, rightFieldPath: [1, 'one'] },
          { code: 'c', operator: 'in', rightType: 2, rightFieldPath: [1, 'none'] },
          { code: 'd', operator: 'isNull' },
          { code: 'e', rightType: 0, rightValue: 0 },
          { code: 'f', rightType: 2, rightFieldPath: [99, 'x'] },
        ],
      },
    ],
  })
  // `of` and `a` are set in several places to show who wins: the condition's '7' replaces the
  // typed `of`, while for `a` the tab's ['1', '2'] replaces both the typed text and the
  // condition's '7'.
  const asked = askedOf({
    filter: { a: 'typed', of: 'typed', word: 'x,y', none: '' },
    sort: { key: '', value: '' },
    isDataObject: true,
    conditions: [
      { code: 'of', rightType: 2, rightFieldPath: [1, 'one'] },
      { code: 'a', rightType: 2, rightFieldPath: [1, 'one'] },
    ],
    context,
    own: tabValues(criteria, context),
  })
  // The list's own conditions hold in its tabs as well.
  expect(asked).toEqual({
    of: '7',
    a: ['1', '2'],
    b: ['7'],
    d: NO_VALUE,
    e: 0,
    word: ['x', 'y'],
  })
  // Text that reads as a number is sent as one; the prefix is for data objects only.
  expect([sortValue({ key: 'age', value: '10' }, true), sortValue({ key: 'age', value: 'asc' }, false)]).toEqual([
    { sort_age: 10 },
    { age: 'asc' },
  ])
  expect(sortValue({ key: 'age', value: '' }, true)).toEqual({})
  // The parameters may come as JSON text. `current` is a paging parameter and stays unbound.
  expect(boundByCode('[{"code":"current"},{"code":"name"}]')).toEqual([
    { code: 'current' },
    { code: 'name', assignType: 2, rightValue: [5, 'name'] },
  ])
})

test('numbers are brought inside their bounds, and a range stays one', () => {
  // Without a precision, decimals are cut off and not rounded, so 3.9 gives 3. A lone "-" is no
  // number yet and gives "".
  const whole: FilterField = { key: 'n', label: '', kind: 'number', isRange: true, min: 0, max: 100 }
  expect([readBound('150', whole), readBound('-5', whole), readBound('-', whole), readBound('3.9', whole)]).toEqual([
    '100',
    '0',
    '',
    '3',
  ])
  expect(readBound('3.14159', { ...whole, precision: 2 })).toBe('3.14')
  // The last argument is the end that was typed last. 80 to 50 is upside down, so that end takes
  // the value of the other: 50 to 50, or 80 to 80.
  expect([settledRange(whole, ['80', '50'], 0), settledRange(whole, ['80', '50'], 1)]).toEqual([
    ['50', '50'],
    ['80', '80'],
  ])
  expect(unfinished([whole], { n: ['1', ''] })).toEqual(['n'])
  // Taken off again, a range asks for nothing, and holds nothing up.
  expect([unfinished([whole], { n: ['', ''] }), givenValues({ n: ['', ''], text: ' ', zero: 0 })]).toEqual([
    [],
    { zero: 0 },
  ])
})

test('an option takes the conditions of the one before along', () => {
  const options = [
    { value: 'new', text: 'new', sets: { state: 1, from: 2 } },
    { value: 'old', text: 'old', sets: { state: 3 } },
  ]
  const field: FilterField = { key: 'kind', label: '', kind: 'choice', options }
  // Choosing first removes the codes that any option sets. `from` is gone although 'old' doesn't
  // set it, and `word`, which belongs to no option, stays.
  const values = choose(field, choose(field, { word: 'x' }, 'new'), 'old')
  expect(values).toEqual({ word: 'x', kind: 'old', state: 3 })
  // No option has the value "", so this only clears the choice and its conditions.
  expect(choose(field, values, '')).toEqual({ word: 'x', kind: '' })
  const month = { code: 'm', dataType: 'DATE', attrVals: '{"format":"YEAR_MONTH"}' }
  expect(filterFieldOf({ fieldDetail: month, operator: 'between', condition: 'M' })).toMatchObject({
    kind: 'time',
    format: 'YYYY-MM',
    isRange: true,
    label: 'M',
  })
})

test('pages that are loaded again in place come in one request', async () => {
  const asked: object[] = []
  // Serves 25 rows numbered from 0, so a row tells which page it came from.
  const load = inOneRequest((query) => {
    asked.push(query)
    const rows = Array.from({ length: 25 }, (_, n) => n)
    return Promise.resolve({
      rows: rows.slice((query.page - 1) * query.pageSize, query.page * query.pageSize),
      total: 25,
    })
  })
  // Asked for in the same moment, three pages of 10 become one request for 30 rows, which is cut
  // up again; the last page gets the 5 that are left.
  const pages = await Promise.all([1, 2, 3].map((page) => load({ page, pageSize: 10 })))
  expect(pages.map(({ rows }) => rows.length)).toEqual([10, 10, 5])
  // On its own, a page is asked for as it is.
  expect((await load({ page: 2, pageSize: 10 })).rows[0]).toBe(10)
  // An action of the page and the way back to it may both want the list anew.
  await Promise.all([1, 1].map((page) => load({ page, pageSize: 10 })))
  expect(asked).toEqual([
    { page: 1, pageSize: 30 },
    { page: 2, pageSize: 10 },
    { page: 1, pageSize: 10 },
  ])
})

test('a list that is loaded anew before its first answer shows what is asked for by then', async () => {
  let word = 'all'
  const answers: (() => void)[] = []
  const load = () => {
    // The rows are fixed when the request starts, so a late answer still carries the old word.
    const rows = [word]
    return new Promise<{ rows: string[] }>((resolve) => answers.push(() => resolve({ rows })))
  }
  // The scope stands in for a component as the owner of the reactive effects.
  const pages = effectScope().run(() =>
    useRecordPages<string>({ load: () => load, pageSize: () => 10, mode: () => 'more', about: () => '' }),
  )!
  // Not awaited: the answers are held back until both calls are made, so waiting here would never
  // end.
  void pages.ask()
  await flushPromises()
  word = 'some'
  void pages.reload()
  await flushPromises()
  answers.forEach((answer) => answer())
  await flushPromises()
  expect(pages.list.value).toEqual(['some'])
})

test('a short page is the last one, unless the count knows of more', async () => {
  // Shared by both runs below, so it holds the pages of the first followed by those of the second.
  const asked: number[] = []
  const pagesOf = async (total?: number) => {
    const load: LoadRecords<string> = ({ page }) => {
      asked.push(page)
      return Promise.resolve({ rows: page < 3 ? [`${page}`] : [], total })
    }
    const pages = effectScope().run(() =>
      useRecordPages<string>({ load: () => load, pageSize: () => 2, mode: () => 'more', about: () => '' }),
    )!
    await pages.ask()
    while (pages.hasMore.value) await pages.loadMore()
    return pages.list.value
  }
  // One row where two fit is a short page. Without a total, loading ends after page 1; with a
  // total of 4, page 2 is asked for too, and page 3 never is.
  expect([await pagesOf(), await pagesOf(4), asked]).toEqual([['1'], ['1', '2'], [1, 1, 2]])
})

test('only what is a number counts records', () => {
  // Number() turns "", null and [] into 0, so they must be caught as empty first, or a missing
  // count would read as no records.
  expect([12, '12', 0, '', null, -1, 'many', []].map(readCount)).toEqual([12, 12, 0, ...Array(5).fill(undefined)])
})
