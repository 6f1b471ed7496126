/*
 * Tests the paging logic without a component, on fake timers. `listOf` builds a list of 10 rows a
 * page around a made-up server, and the tests then call its methods as a page would. Many
 * expectations count the requests as well as the rows, since a needless or a missing request is as
 * wrong as a wrong row. Where an answer takes time, `wait` moves the clock, and a call under way
 * is left unawaited with `void`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref, watch, type EffectScope } from 'vue'
import { usePagedList, type GetList, type PageQuery } from './usePagedList'

let scope: EffectScope
// The list's watchers need an owner outside a component; stopping the scope afterwards keeps one
// test's watchers out of the next.
beforeEach(() => {
  vi.useFakeTimers()
  scope = effectScope()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const listOf = <Item>(getList: GetList<Item>, about?: () => unknown) =>
  scope.run(() =>
    usePagedList<Item>(
      () => getList,
      () => 10,
      about,
    ),
  )!
/**
 * Page 3 of 25 rows: 25 - 20 leaves 5, numbered 20 to 24. Beyond the end the length is held at 0.
 */
const rows = ({ page, pageSize }: PageQuery, total: number) =>
  Array.from(
    { length: Math.max(0, Math.min(pageSize, total - (page - 1) * pageSize)) },
    (_, n) => (page - 1) * pageSize + n,
  )
/**
 * The async variant also lets promises settle between timers, which the answers depend on.
 */
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const later = <T>(ms: number, value: T) => new Promise<T>((resolve) => setTimeout(() => resolve(value), ms))

test('25 rows come in three pages, and a refresh begins again', async () => {
  const getList = vi.fn(async (query: PageQuery) => ({ items: rows(query, 25), recordCount: 25 }))
  const { ask, loadMore, refresh, list, end, page } = listOf(getList)
  await ask()
  // Four calls but two requests: after page 3 of 3 `hasMore` is false, and the rest return at
  // once.
  for (let times = 0; times < 4; times++) await loadMore()
  expect(getList.mock.calls.map(([query]) => query.page)).toEqual([1, 2, 3])
  expect([list.value.length, end.value, page.value]).toEqual([25, 'end', 3])
  await refresh()
  expect([list.value.length, end.value]).toEqual([10, 'more'])
})

// A missing count is taken as 0, so page 1 is already the last. An answer from the owner's store
// always leaves more, because the same page is still to come from the server.
test.each([
  [{ items: [1] }, 'end'],
  [{ items: [1], recordCount: 0 }, 'end'],
  [{ items: [1], cacheData: true }, 'more'],
  [undefined, 'end'],
])('%j ends the list: %s', async (answer, state) => {
  const { ask, end } = listOf(async () => answer)
  await ask()
  expect(end.value).toBe(state)
})

test('what the owner answers from its own store shows until the same page comes from the server', async () => {
  let isStored = true
  // Page 1 counts as a server answer even while stored, so it is not asked for again and keeps its
  // "kept" to the end.
  const getList = vi.fn(async ({ page }: PageQuery) => ({
    items: [`${page}${isStored ? ' kept' : ''}`],
    cacheData: page > 1 && isStored,
    recordCount: 30,
  }))
  const { ask, loadMore, list } = listOf(getList)
  await ask()
  await loadMore()
  expect(list.value).toEqual(['1 kept', '2 kept'])
  isStored = false
  await loadMore()
  await loadMore()
  // Page 2 is asked for twice, and its second answer takes the place of the first instead of
  // standing behind it.
  expect(getList.mock.calls.map(([query]) => query.page)).toEqual([1, 2, 2, 3])
  expect(list.value).toEqual(['1 kept', '2', '3'])
})

test('a new question: old rows are marked, then gone; nothing of them comes in late, and a failure shows', async () => {
  const tab = ref('a')
  const times: Record<string, number> = { a: 100, b: 3000, c: 100, d: 100 }
  const { ask, loadMore, list, isOld, face } = listOf(
    async ({ page }) => {
      // Read before the wait, so a late answer carries the letter of the tab it was asked for and
      // would be seen in the list.
      const own = tab.value
      await later(times[own]!, 0)
      if (own === 'd') throw { status: 500, body: {}, data: {} }
      return { items: [`${own}${page}`], recordCount: 100 }
    },
    () => [tab.value],
  )
  void ask()
  await wait(100)
  void loadMore() // of tab a
  tab.value = 'b'
  await nextTick()
  // The tick lets the watcher on `about` run. The rows of tab a now stand as old ones, and its
  // page 2 is still under way.
  expect([list.value, isOld.value, face.value]).toEqual([['a1'], true, 'content'])
  await wait(2000)
  expect([list.value, isOld.value, face.value]).toEqual([[], false, 'stillLoading'])
  tab.value = 'c'
  // Long enough for the answer of tab b, due after 3 seconds, to arrive too; it must not replace
  // that of tab c.
  await wait(5000)
  expect([list.value, isOld.value]).toEqual([['c1'], false])
  tab.value = 'd'
  await wait(100)
  // Unlike a failed pull, a failed new question leaves no rows, because they would answer another
  // question.
  expect([list.value, face.value]).toEqual([[], 'loadError'])
})

test('a pull that fails leaves the rows; a later page that fails or is slow can be asked for again', async () => {
  let mode: 'well' | 'failing' | 'slow' = 'well'
  const getList = vi.fn(async (query: PageQuery) => {
    if (mode === 'failing') throw { status: 500, body: {}, data: {} }
    await later(mode === 'slow' ? 3000 : 0, 0)
    return { items: rows(query, 30), recordCount: 30 }
  })
  const { ask, refresh, loadMore, list, face, end } = listOf(getList)
  void ask()
  await wait(0)
  mode = 'failing'
  await refresh()
  expect([face.value, list.value.length]).toEqual(['content', 10])
  await loadMore()
  expect([face.value, end.value, list.value.length]).toEqual(['content', 'failed', 10])
  mode = 'slow'
  void loadMore()
  await wait(2100)
  void loadMore() // The member scrolls on.
  // Requests so far: first load, failed pull, failed page 2, slow page 2. The last call added
  // none, as one was already on its way.
  expect([end.value, getList.mock.calls.length]).toEqual(['slow', 4])
  void loadMore(true)
  await wait(5000)
  // `loadMore(true)` makes the fifth request despite the slow one. Both ask for page 2, so there
  // are 20 rows and not 30.
  expect([end.value, list.value.length, getList.mock.calls.length]).toEqual(['more', 20, 5])
})

test('rows follow what is changed in them', async () => {
  const { ask, list } = listOf(async () => ({ items: [{ id: 1, liked: false }] }))
  await ask()
  const seen = vi.fn()
  scope.run(() => watch(() => list.value[0]!.liked, seen))
  // Changes the row through the list, which hands out reactive items; a plain object would change
  // without the watcher noticing.
  list.value[0]!.liked = true
  await nextTick()
  expect(seen).toHaveBeenCalledOnce()
})

test('a row goes without a request, none is missed after it, and all pages load again in place', async () => {
  let server = Array.from({ length: 25 }, (_, id) => ({ id }))
  const getList = vi.fn(async ({ page, pageSize }: PageQuery) => ({
    items: server.slice((page - 1) * pageSize, page * pageSize),
    recordCount: server.length,
  }))
  const { ask, loadMore, remove, reload, list } = listOf(getList)
  const ids = () => list.value.map(({ id }) => id)
  await ask()
  await loadMore()
  server = server.filter(({ id }) => id !== 3)
  remove(list.value[3]!)
  // 19 of the 20 loaded rows are left, and removing one made no request.
  expect([ids().length, getList.mock.calls.length]).toEqual([19, 2])
  // With id 3 gone, id 20 has moved up to the server's page 2. Asking for page 3 right away would
  // miss it, so page 2 is loaded again first, and page 3 follows with the next call.
  await loadMore()
  await loadMore()
  expect(ids()).toEqual(server.map(({ id }) => id))
  server = server.filter(({ id }) => id !== 12)
  // Asks for all three pages again, and id 12, deleted on the server alone, disappears without a
  // call to `remove`.
  await reload()
  expect(ids()).toEqual(server.map(({ id }) => id))
})

// A reload takes 100 ms: at 50 its answer, which still holds the row, is under way; at 150 it has
// already replaced the rows.
test.each([
  ['while the list loads again', 50],
  ['after it was loaded again', 150],
])('a row that is deleted %s stays gone', async (_, ms) => {
  let server = [{ id: 1 }, { id: 2 }, { id: 3 }]
  // Rows are copied when the request is made, as a server would send them. After a reload the row
  // held by the test is therefore no longer the object in the list.
  const { ask, remove, reload, list } = listOf(() =>
    later(100, { items: server.map((row) => ({ ...row })), recordCount: server.length }),
  )
  void ask()
  await wait(100)
  const row = list.value[1]!
  void reload()
  await wait(ms)
  // The server has to lose the row first, since `remove` loads again at once in both cases and
  // would otherwise bring it back.
  server = server.filter(({ id }) => id !== row.id)
  remove(row)
  await wait(300)
  expect(list.value).toEqual([{ id: 1 }, { id: 3 }])
})
