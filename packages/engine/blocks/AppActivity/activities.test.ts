/*
 * Runs `activityList` against a transport that notes each address and answers from `rows`, so the
 * tests can check both what was asked and what came of it. `comparing` is tested by itself at the
 * end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { activityList, comparing } from './activities'

let asked: URL[] = []
/**
 * Answers by a part of the path. They aren't cleared between tests, so a test that counts rows
 * must set its own.
 */
const rows: Record<string, object[]> = {}
beforeEach(() => {
  asked = []
  setTransport(async ({ url }) => {
    const address = new URL(url, 'http://site')
    asked.push(address)
    const items = Object.entries(rows).find(([path]) => address.pathname.includes(path))?.[1] ?? []
    return {
      status: 200,
      body: address.pathname.includes('record-by-ids') ? items : { items, recordCount: items.length },
    }
  })
})
afterEach(() => setTransport())

const query = { sortField: '1', sortRole: 'desc', statisticsStatus: '1,2', topicId: 't1', homeConfigId: 'h1' }
const load = (kinds: string[], isGuest = false) =>
  activityList(() => ({ isGuest, organizationId: 'o1' }))(kinds, query, { page: 1, pageSize: 10 })
const sent = (path: string) => Object.fromEntries(asked.find(({ pathname }) => pathname.includes(path))!.searchParams)

test('both types of class come with one question, and each row knows its own', async () => {
  rows['class-info'] = [
    { id: '1', name: 'A', classTypeFlag: 1 },
    { id: '2', name: 'B', classTypeFlag: 2 },
  ]
  rows['external-activity'] = [{ id: '3', name: 'C' }]
  // No row has a start time, so all compare as equal and keep the order of their sources.
  expect((await load(['2', '3', '6'])).items.map(({ id, businessType }) => [id, businessType])).toEqual([
    ['1', '2'],
    ['2', '3'],
    ['3', '6'],
  ])
  // Three kinds, two requests: the classes share one.
  expect(asked).toHaveLength(2)
  expect(sent('class-info')).toMatchObject({ type: '', topicId: 't1' })
  expect(sent('external-activity')).toHaveProperty('topicId')
})

test('outside activities alone are asked for less, exams of a guest with the company', async () => {
  await load(['6'])
  // `topicId` and `homeConfigId` are dropped, the states travel as `searchType`, and an undefined
  // `openActivity` doesn't reach the address.
  expect(Object.keys(sent('external-activity')).sort()).toEqual([
    'currentTime',
    'page',
    'pageSize',
    'searchType',
    'sortField',
    'sortRole',
  ])
  await load(['1'], true)
  expect(sent('exams')).toMatchObject({ organizationId: 'o1' })
})

test('surveys show that they were answered once that is known', async () => {
  rows['find-questionarys'] = [{ id: '5', name: 'S', joinStatus: 1 }]
  rows['record-by-ids'] = [{ id: '5', joinStatus: 2 }]
  const [survey] = (await load(['5'])).items
  // The list is there before the answers are, so the row starts with 1 and turns to 2 later.
  await vi.waitFor(() => expect(survey!.joinStatus).toBe(2))
})

// The number is a moment in 2023, before the text's May 2024, so `b` is the earlier. Without a
// field nothing is compared and the order stays.
test.each([
  ['1', 'asc', 'ba'],
  ['1', 'desc', 'ab'],
  ['3', 'desc', 'ba'],
  [undefined, 'desc', 'ab'],
])('by field %s, %s', (sortField, sortRole, order) => {
  const items = [
    { id: 'a', name: '', startTime: '2024-05-02', joinNumber: 1 },
    { id: 'b', name: '', startTime: 1_700_000_000_000, joinNumber: 7 },
  ]
  expect(
    items
      .sort(comparing({ sortField, sortRole }))
      .map(({ id }) => id)
      .join(''),
  ).toBe(order)
})
