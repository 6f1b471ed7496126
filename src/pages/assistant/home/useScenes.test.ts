/*
 * Runs `useScenes` against a fake transport that honours `pageSize`, and checks the tiles before
 * and after the rest is asked for.
 */
import { expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useScenes } from './useScenes'

// Five scenes first show three tiles with more to come, then five. Without a record count the
// total is 0, so nothing is cut.
test.each([
  [4, 4, [4, false], [4, false]],
  [5, 5, [3, true], [5, false]],
  [3, undefined, [3, false], [3, false]],
])('%i scenes, %s told', async (count, recordCount, first, then) => {
  const all = Array.from({ length: count }, (_, id) => ({ id: String(id), name: String(id) }))
  setTransport(async ({ url }) => {
    const size = Number(new URL(url, 'http://a').searchParams.get('pageSize'))
    return { status: 200, body: { items: all.slice(0, size), recordCount } }
  })
  const { scenes, hasMore, showAll } = useScenes()
  const state = () => [scenes.value.length, hasMore.value]
  await vi.waitFor(() => expect(state()).toEqual(first))
  if (hasMore.value) await showAll()
  expect(state()).toEqual(then)
  setTransport()
})
