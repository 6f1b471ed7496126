/*
 * Checks whom `checkBoards` lets in and that boards loaded at the same time aren't mixed up. The
 * requests are mocked, and each test starts with a fresh store, since a list left from the one
 * before would open the door without asking.
 */
import { createPinia, setActivePinia } from 'pinia'
import type { RouteLocationNormalized } from 'vue-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { dashList, getBoard } from './boards.api'
import type { Board } from './boards.types'
import { checkBoards } from './checkBoards'
import { useDashboardStore } from './dashboard.store'
import { dashTemplate, takeBoard } from './loadBoard'

vi.mock('./boards.api', () => ({ dashList: vi.fn(), getBoard: vi.fn() }))
beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  useDashboardStore().$reset()
})

/**
 * No matched routes in `from` means that the member came by a link and has no page to stay on.
 */
const enter = (isFirst: boolean) =>
  checkBoards({} as RouteLocationNormalized, { matched: isFirst ? [] : [{}] } as unknown as RouteLocationNormalized)
const one = [{ id: '1', dashboardName: 'A', dashboardIdR: 'a' }]

// The last two columns: the result when coming from another page, then when coming by a link.
test.each([
  ['boards', () => Promise.resolve(one), true, true],
  ['no boards', () => Promise.resolve([]), false, '/home'],
  ['a lost line', () => Promise.reject({ status: 0, body: {} }), false, '/home'],
] as const)('%s: who may come in', async (_, answer, inside, byLink) => {
  vi.mocked(dashList).mockImplementation(answer as typeof dashList)
  expect(await enter(false)).toBe(inside)
  // The first entry may have filled the list, and then the second would pass without asking.
  useDashboardStore().$reset()
  expect(await enter(true)).toBe(byLink)
})

test('a list that is there lets the member back in without a request', async () => {
  useDashboardStore().SET_DASH_LIST_DATAS(one)
  expect([await enter(false), vi.mocked(dashList).mock.calls.length]).toEqual([true, 0])
})

test('of two boards chosen quickly each page gets its own, whatever comes last', async () => {
  // Keeps each request's `resolve` by its key, so the test decides which answer comes first: here
  // b, though a was asked for earlier.
  const answers: Record<string, (board: Board) => void> = {}
  vi.mocked(getBoard).mockImplementation((key) => new Promise((resolve) => (answers[key] = resolve)))
  const loads = [dashTemplate('a'), dashTemplate('b')]
  answers.b!({ id: 'b' } as Board)
  answers.a!({ id: 'a' } as Board)
  await Promise.all(loads)
  const own = takeBoard('b')
  // Answers a request that `takeBoard` may have made itself; if it made none, resolving the
  // settled promise again does nothing.
  answers.b!({ id: 'b' } as Board)
  expect(await own).toEqual({ id: 'b' })
})
