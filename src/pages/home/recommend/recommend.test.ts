/*
 * Checks the rules behind the recommendation page without drawing it: which columns are shown,
 * which rows are pinned, how times are worded and what a tap reports and opens. Feedback,
 * navigation and reports are replaced by mocks, so the tests on opening rows read the recorded
 * calls instead of seeing a page. Those records are shared by all tests and are therefore emptied
 * before each. Texts come from the real Chinese files, so the expected words change with them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { addTexts } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { basePointNetRequest } from '@/common/reports/reports'
import { serveActions } from '@/common/dispatch'
import shared from '@/common/texts/zh_cn.json'
import { countDown, publishDate } from './categories'
import { navOf, readColumns, restOf } from './columns'
import { groupChosen } from './customization/tags'
import { openRow } from './openRow'
import { choosePinned } from './pinned'
import type { RecommendItem } from './recommend.types'
import own from './texts/zh_cn.json'

// Vitest lifts these calls above the imports, so `openRow` already gets the mocks when it loads.
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(async () => undefined),
  currentPage: () => 'recommend',
}))
vi.mock('@/common/navigation/openThing', () => ({ openThing: vi.fn(async () => true) }))
vi.mock('@/common/reports/reports', () => ({ basePointNetRequest: vi.fn() }))
addTexts({ zh_cn: { ...shared, ...own }, en: {} })
// Clearing drops the recorded calls but leaves the mocks their implementations, which the openers
// still await.
beforeEach(() => void vi.clearAllMocks())
afterEach(() => void vi.restoreAllMocks())

const typesOf = (columns: { type: number }[]) => columns.map(({ type }) => type)

test('stored columns keep their order; what is no column is left out, and what was taken away is offered at its old place', () => {
  // 99 is no column, "9" counts as the number 9 and the second 4 is dropped; 1, 2 and 3 stand in
  // front though they weren't stored.
  const stored = readColumns('[13,4,99,"9",4]')
  expect(typesOf(navOf(stored))).toEqual([1, 2, 3, 13, 4, 9])
  expect(typesOf(restOf([13, 4]))).toEqual([5, 6, 7, 8, 9, 10, 11, 12, 14])
  // With nothing chosen, 13 is offered behind 14, so the order of offers isn't that of the
  // numbers.
  expect(typesOf(restOf([]))).toEqual([4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 13])
  // Empty text, JSON that is no list and broken JSON all count as nothing chosen.
  expect([readColumns(''), readColumns('{"a":1}'), readColumns('[4')]).toEqual([[], [], []])
})

test('pinned rows: a forced one first with one more, otherwise two at most', () => {
  const rows = (count: number) => Array.from({ length: count }, (_, id) => ({ id, force: 0 }))
  const forced = { id: 9, force: 1 }
  expect(choosePinned(rows(2))).toEqual(rows(2))
  expect(choosePinned([forced])).toEqual([forced])
  // The draw is random, so one round could pass by luck; twenty make a wrong draw likely to show.
  for (let times = 0; times < 20; times++) {
    expect(new Set(choosePinned(rows(5))).size).toBe(2)
    // The forced row is last in the list, yet must come first; the second must be neither the same
    // row again nor missing.
    const [first, second, ...more] = choosePinned([...rows(3), forced])
    expect([first, second === forced, second === undefined, more]).toEqual([forced, false, false, []])
  }
})

/**
 * Months count from 0 here, so this is noon UTC on 23 December.
 */
const NOW = Date.UTC(2026, 11, 23, 12)
const after = (minutes: number) => NOW + minutes * 60_000
// Whole units are named and the rest is dropped: 25 hours are one day, 90 minutes one hour. Half a
// minute still counts as one minute.
test.each([
  [0.5, '1', undefined, '1分钟'],
  [25 * 60, '6', undefined, '1天后截止报名'],
  [90, '7', undefined, '1小时后结束'],
  [-1, '8', undefined, '报名已截止'],
  [-1, '7', undefined, '已结束'],
  [90, '3', 1, '1小时后开始'],
  // It has begun; that is no reason to call it over.
  [-10, '3', 2, '正在直播'],
  [-10, '3', 3, '已结束'],
])('%s minutes left of category %s (status %s): %s', (minutes, cateid, status, text) => {
  expect(countDown(after(minutes), { cateid, status }, NOW)).toBe(text)
})

test('the time of publication', () => {
  expect([publishDate(undefined), publishDate(after(-0.2), NOW), publishDate(after(-150), NOW)]).toEqual([
    '',
    '0分钟前发布',
    '2小时前发布',
  ])
  // Thirty hours before is 06:00 UTC on the 22nd, which is still the 21st in zones far to the
  // west, so the last digit of the day is left open.
  expect(publishDate(after(-30 * 60), NOW)).toMatch(/^2026-12-2\d发布$/)
})

/**
 * `id` and `itemid` differ, so that each expectation shows which of them was used.
 */
const row = (more: Partial<RecommendItem>): RecommendItem => ({
  id: '1',
  itemid: '7',
  cateid: '1',
  requestId: 'r',
  ...more,
})
const reported = () =>
  vi
    .mocked(basePointNetRequest)
    .mock.calls.map(([{ action_type, itemid, rec_requestid, scene_type }]) => [
      action_type,
      itemid,
      rec_requestid,
      scene_type,
    ])

test('a tap tells whose recommendation it followed; pinned and followed rows were not recommended', async () => {
  await openRow(row({}), 3, 0)
  expect(reported()).toEqual([
    ['rec_click', '7', 'r', 'hot'],
    ['view', '7', 'r', 'hot'],
  ])
  // Without this the first tap's two reports would be counted again below.
  vi.mocked(basePointNetRequest).mockClear()
  await openRow(row({ stick: 1 }), 2, 0)
  await openRow(row({ requestId: undefined }), 1, 0)
  expect(reported()).toEqual([
    ['view', '7', 'r', 'recommend'],
    ['view', '7', '', 'follow'],
  ])
})

test('what only the computer can show is reported, then refused', async () => {
  await openRow(row({ publishClient: '2' }), 2, 0)
  expect([reported().length, vi.mocked(openThing).mock.calls, vi.mocked(toast).mock.calls]).toEqual([
    2,
    [],
    [['该资源只支持在PC端学习']],
  ])
})

test('a document opens its page unless the right to read it was refused or has opened it already', async () => {
  // Each of the three taps takes the next answer: free to open, opened already, refused. Only the
  // first may reach `openThing`, and with the row's `id` "1", not its `itemid` "7".
  const answers = [{}, { url: 'https://a.example' }, undefined]
  serveActions({ getDownEncodeAuthAction: async () => ({ getDownEncodeAuthAction: async () => answers.shift() }) })
  for (let times = 0; times < 3; times++) await openRow(row({ cateid: '4', type: 4 }), 2, 0)
  expect(vi.mocked(openThing).mock.calls).toEqual([['knowledge', '1', {}]])
})

test('unknown categories are goods of the mall', async () => {
  await openRow(row({ cateid: '101' }), 2, 0)
  expect(vi.mocked(openPage)).toHaveBeenCalledWith('/integral-mall/detail/7')
})

test('chosen interests stand under their groups, also those whose group is gone', () => {
  // Groups come in the order in which their first tag was chosen; the lost one keeps its tag under
  // an empty name.
  const tags = [
    { id: '1', name: 'a', typeId: 'x' },
    { id: '2', name: 'b', typeId: 'lost' },
    { id: '3', name: 'c', typeId: 'x' },
  ]
  expect(
    groupChosen(tags, [{ id: 'x', name: 'X' }]).map(({ name, children }) => [name, children.map(({ id }) => id)]),
  ).toEqual([
    ['X', ['1', '3']],
    ['', ['2']],
  ])
})
