/*
 * Follows the rows of a table through their forms: as stored, as the page holds them, as plain
 * values, and as the page of a single row shows them. Most cases go there and back, since a row
 * that nobody touched must be stored as it came. The field list below is shared, and some cases
 * pick from it by index, so its order matters. The statistics are checked on rows that mix texts,
 * numbers and empty cells.
 */
import { expect, test } from 'vitest'
import { createPage } from '../page'
import { useRowPage } from './rowPage'
import { fromPlainValue, plainValue, toRows, toRowValue, toStoredRows } from './rowValues'
import { footerData, statisticsOf } from './statistics'
import type { ObjectField, SubPageFieldMapping, SubTableRow } from './subForm.types'

/**
 * Goes into the first field as JSON text, while the other fields carry their settings as objects:
 * both forms have to be read.
 */
const one = { associatedType: 'ONE_TO_ONE', template: 'MEMBER' }
const fields: ObjectField[] = [
  { code: 'keeper', dataType: 'ASSOCIATION', attrVals: JSON.stringify(one) },
  { code: 'halls', dataType: 'ASSOCIATION', attrVals: { associatedType: 'ONE_TO_MANY' } },
  { code: 'photoId', dataType: 'PICTURE', attrVals: { picNum: 1 } },
  { code: 'coverPath', dataType: 'PICTURE', attrVals: { picNum: 1 } },
  { code: 'files', dataType: 'FILE' },
  { code: 'papers', dataType: 'FILE', attrVals: { saveMode: 'ATTACHMENT_TABLE' } },
  { code: 'note', dataType: 'RICH_TEXT' },
  { code: 'kinds', dataType: 'CHECK' },
  { code: 'cost', dataType: 'DECIMAL', attrVals: { precision: 2 } },
  { code: 'place', dataType: 'GEOGRAPHIC_LOCATION' },
  { code: 'steps', dataType: 'ARRAY' },
  { code: 'plan', dataType: 'OBJECT' },
]

test('a stored row comes back as it was, with references that nobody can look up', () => {
  const row = {
    id: '7',
    customId: 'other',
    keeper: 'left',
    halls: '1,2',
    photoId: 'p',
    photoPath: 'default/p.png',
    coverPath: 'default/c.png',
    files: '88_1',
    papers: '[{"attachmentId":"5","name":"a.pdf","type":"application/pdf"}]',
    note: '<p>3 <b>号</b></p>',
    noteText: '3 号',
    kinds: 'a,b',
    cost: '1.234',
    place: '{"latitude":1,"longitude":2,"text":"x","extra":{"a":1}}',
    steps: [{ what: '上油' }],
    plan: { courses: [{ id: '1' }] },
    sort: 3,
  }
  // The row's own `customId` of "other" gives way to its id, "7", as the key.
  const [shown] = toRows([row], fields)
  expect(shown).toMatchObject({
    customId: '7',
    keeper: { detail: { id: 'left' } },
    halls: { detail: [], ids: '1,2' },
    photoId: { detail: { id: 'p', path: 'default/p.png' } },
    papers: { ids: '5' },
    kinds: ['a', 'b'],
    cost: '1.234',
    place: { extra: { a: 1 } },
  })
  // Rows that already have the page's form pass through unchanged, so converting twice does no
  // harm.
  expect(toRows([shown], fields)).toEqual([shown])
  const { customId: _key, ...stored } = row
  // The trip through JSON stands for a page that was saved and read again: the way back can't lean
  // on shared objects or on members that are undefined.
  expect(toStoredRows(JSON.parse(JSON.stringify([shown])), fields)).toEqual([stored])
  // A number is brought to the field's two places, whereas the text "1.234" above kept its three.
  expect(toRowValue(fields[8]!, 1.5)).toBe('1.50')
})

test('with a row that was changed, all others go back as they came: empty, as numbers, with text in their places', () => {
  const came = [
    { id: '1', cost: 1.5, place: undefined, note: undefined, photoId: undefined, papers: undefined, remark: undefined },
    { id: '2', cost: undefined, place: '{"latitude":1,"longitude":2,"extra":"{\\"a\\":1}"}', kinds: 'a' },
  ]
  const shown = JSON.parse(JSON.stringify(toRows(came, fields))) as SubTableRow[]
  shown[0]!.cost = '2.50'
  // The strict comparison tells null from a missing key: fields that came as undefined go back as
  // null, and the second row gains no key that it lacked. Its place returns as the very text that
  // came, with the nested `extra` still a text.
  expect(toStoredRows(shown, fields, came)).toStrictEqual([
    { id: '1', cost: '2.50', place: null, note: null, photoId: null, papers: null, remark: null },
    { id: '2', cost: null, place: came[1]!.place, kinds: 'a' },
  ])
})

test('the plain text of rich text runs nothing', () => {
  // If the markup were loaded as a live image, its failing source would fire `onerror` and set
  // `window.hit`.
  const text = toRowValue(fields[6]!, '<img src=x onerror="window.hit=1">Ölstand')
  expect(text).toMatchObject({ detail: { text: 'Ölstand' } })
  expect('hit' in window).toBe(false)
})

test('what the page of a row gives back takes the form of the row', () => {
  const cases: [Partial<ObjectField>, unknown, unknown][] = [
    [fields[0]!, '5', { detail: { id: '5' } }],
    [fields[1]!, '1,2', { detail: [{ id: '1' }, { id: '2' }], ids: '1,2' }],
    [fields[3]!, 'a.png', { detail: { path: 'a.png' } }],
    [{ dataType: 'LOGICAL' }, true, 'true'],
    [{ dataType: 'INTEGER' }, '', null],
    [{ dataType: 'INTEGER' }, '12', 12],
    [{ dataType: 'SHORT_TEXT' }, 'x'.repeat(501), 'x'.repeat(500)],
    [{ dataType: 'DATE', attrVals: { format: 'YEAR_MONTH' } }, '2026-03-04', '2026-03'],
  ]
  // The code "x" only fills in for cases without one; fields from the list keep their own. An
  // empty text for an integer must become null, not 0.
  for (const [field, value, expected] of cases) expect(fromPlainValue({ code: 'x', ...field }, value)).toEqual(expected)
  // The way back to plain values: a reference without detail gives undefined, and lists become
  // texts joined by commas.
  expect([{ detail: { path: 'a.png' } }, { detail: {} }, { detail: [], ids: '1' }, ['a', 'b']].map(plainValue)).toEqual(
    ['a.png', undefined, '1', 'a,b'],
  )
})

test('statistics add up what the rows hold', () => {
  // Added in binary, 0.1 and 0.2 give 0.30000000000000004; the expected 0.3 shows that the rest is
  // removed, and the empty cell adds nothing but still counts as a row.
  const rows = ['0.1', '', 0.2].map((cost, n) => ({ customId: String(n), cost }))
  const name = { nameI18n: { zhCn: '共' }, unitI18n: { zhCn: '元' } }
  const statistics = [
    { code: 'customLineCount', ...name },
    { code: 'sum', showField: 'cost', dataType: 'DECIMAL', attrVals: '{"precision":2}', ...name },
  ]
  expect(statisticsOf(statistics, rows)).toEqual({ customLineCount: 3, sum: 0.3 })
  expect(footerData(statistics, rows)).toEqual({ customLineCount: '共 3 元', cost: '共 0.30 元' })
  expect(footerData(statistics, [])).toEqual({})
})

test('on its own page a row shows what is known of it, and comes back with nothing but what was changed', () => {
  const page = createPage({ pageId: '1' })
  const at = (code: string, ...keys: string[]): SubPageFieldMapping => ({ code, from: [2, code, ...keys] })
  const mappings = [at('papers', 'ids'), at('note', 'detail', 'html'), at('keeper', 'detail', 'id')]
  const rowPage = useRowPage(page, mappings, fields, true)
  // Works on the same page object as `rowPage`, but without the flag for stored rows, so fields
  // that the row lacks are left out instead of shown as empty.
  const pageOfBrought = useRowPage(page, mappings, fields)
  const papers = '[{"attachmentId":"5","name":"a.pdf"},{"attachmentId":"6"}]'
  const [one, other] = toRows(
    [
      { id: '1', papers, note: '<p>3</p>', keeper: 'left' },
      { id: '2', keeper: '7' },
    ],
    fields,
  )
  rowPage.show(one!)
  expect(page.saasData).toMatchObject({
    papers: { detail: [{ id: '5', filename: 'a.pdf' }, { id: '6' }], ids: '5,6' },
    // Rich text without its plain one would count as empty.
    note: { detail: { html: '<p>3</p>', text: '3' } },
  })
  expect(rowPage.take()).toEqual(one)
  // Removes the second attachment as a member would; the text to be stored must then name the
  // first alone.
  page.saasData.papers = { detail: [{ id: '5', filename: 'a.pdf' }], ids: '5' }
  expect(toStoredRows([rowPage.take()], fields)).toMatchObject([{ papers: '[{"attachmentId":"5","name":"a.pdf"}]' }])
  rowPage.show(other!)
  // No default stands where a stored row is empty.
  const nothing = { papers: { detail: [], ids: '' }, note: { detail: { html: '' } } }
  expect(page.saasData).toEqual({ ...nothing, keeper: { detail: { id: '7' } } })
  // Showing a row replaces what the page held: the empty papers and note of the call before are
  // gone.
  pageOfBrought.show(other!)
  expect(page.saasData).toEqual({ keeper: { detail: { id: '7' } } })
})
