/*
 * Reads a paged list from an array that plays the server, while rows are added on top between two
 * pages. Asking by offset or by page, with or without a total, must show each row once. A second
 * test covers an early request that fails.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePagedList } from './EListPage/usePagedList'
import { askEarly, byPage, steadyPages, type SteadyAsk } from './steadyList'

const SIZE = 3
/** A list on the server, and the phone that reads it page by page. */
function read(count: number, tellsTotal: boolean, by: typeof byPage | undefined) {
  const server = Array.from({ length: count }, (_, n) => ({ id: `${n}` }))
  const part = (start: number) => ({
    items: server.slice(start, start + SIZE),
    ...(tellsTotal && { recordCount: server.length }),
  })
  // byPage turns start 3 into page 2, and this turns it back into start 3.
  const ask: SteadyAsk<{ id: string }> = by
    ? by(async ({ page }) => part((page - 1) * SIZE))
    : async ({ start }) => part(start)
  const list = effectScope().run(() =>
    usePagedList<{ id: string }>(
      () => steadyPages(ask),
      () => SIZE,
    ),
  )!
  return { server, list, ids: () => list.list.value.map(({ id }) => id).join(' ') }
}

test.each([
  [true, undefined],
  [true, byPage],
  [false, undefined],
  [false, byPage],
])('each row stands once, whatever is added on top (the service tells its total: %s)', async (tellsTotal, by) => {
  const { server, list, ids } = read(8, tellsTotal, by)
  await list.ask()
  // From now on start 3 gives 1 2 3, of which 1 and 2 stand already.
  server.unshift({ id: 'b' }, { id: 'a' })
  while (list.hasMore.value) await list.loadMore()
  expect(ids()).toBe('0 1 2 3 4 5 6 7')
  await list.reload()
  expect(ids()).toBe('b a 0 1 2 3 4 5 6 7')
})

test('what was asked for early and got lost is asked for again', async () => {
  const whenWanted = askEarly(vi.fn().mockRejectedValueOnce(new Error('lost')).mockResolvedValue('here'))
  // Lets askEarly drop the failed answer first; otherwise whenWanted would hand out the rejection.
  await flushPromises()
  expect(await whenWanted()).toBe('here')
})
