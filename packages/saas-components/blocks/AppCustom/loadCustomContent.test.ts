/*
 * Drives loadCustomContent through a replaced transport that picks its answer by the request's
 * address, so asking, merging and falling back run as one path. The home-content answer gives the
 * module's items, and course-info gives the details for items of kind 9. The last test hands plain
 * items to inOrder and fillTags and needs no transport.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { fillTags, inOrder, loadCustomContent } from './loadCustomContent'

afterEach(() => setTransport())

const item = (dataType: number, dataId: string, dataName?: string) => ({
  id: `i${dataId}`,
  dataType,
  dataId,
  sort: 1,
  dataName,
})

// Item 1 takes all from its detail. Item 3 keeps the typed name, and its visits become 0 because
// the detail has no count. Items 2 and 4 have neither a typed name nor a detail, so they drop out.
test('items get title and cover of their own service; when one fails, only what has no name without it is left out', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  setTransport(async ({ url }) => {
    if (url.includes('home-content'))
      return { status: 200, body: [item(9, '1'), item(3, '2'), item(9, '3', 'typed'), item(99, '4')] }
    if (url.includes('course-info'))
      return {
        status: 200,
        body: [
          { id: '1', name: 'one', coverPath: 'a.png', visits: 7 },
          { id: '3', name: 'three' },
        ],
      }
    return { status: 500, body: {} }
  })
  const items = await loadCustomContent({ moduleHomeConfigId: 'm', size: 200 })
  expect(items.map(({ dataId, dataName, dataImagePath, visits }) => [dataId, dataName, dataImagePath, visits])).toEqual(
    [
      ['1', 'one', 'a.png', 7],
      ['3', 'typed', undefined, 0],
    ],
  )
})

test('what its service can’t tell just now stays as it was', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  let isDown = false
  setTransport(async ({ url }) => {
    if (url.includes('home-content')) return { status: 200, body: [item(9, '1'), item(3, '2')] }
    const id = url.includes('course-info') ? '1' : '2'
    return isDown && id === '1' ? { status: 500, body: {} } : { status: 200, body: [{ id, name: `named ${id}` }] }
  })
  const ask = { moduleHomeConfigId: 'm', size: 200 }
  const before = await loadCustomContent(ask)
  isDown = true
  // Item 1 has no fresh detail, so the earlier entry with the same id, i1, takes its place; item 2
  // is built from its new answer.
  const after = await loadCustomContent({ ...ask, before: () => before })
  expect(after.map(({ dataName }) => dataName)).toEqual(['named 1', 'named 2'])
})

test('when nothing is left because the services fail, the block has failed', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  setTransport(async ({ url }) =>
    url.includes('home-content') ? { status: 200, body: [item(9, '1')] } : { status: 500, body: {} },
  )
  // The only item is nameless and a failure was noted, so that failure is thrown instead of an
  // empty list being returned.
  await expect(loadCustomContent({ moduleHomeConfigId: 'm', size: 200 })).rejects.toMatchObject({ status: 500 })
})

test('configured ids give the order, and gaps close', () => {
  const items = [item(9, '1'), item(9, '2')]
  // Ids are matched with dataId, not with the item's own id such as i1.
  expect(inOrder(['2', 'gone', '1'], items).map(({ dataId }) => dataId)).toEqual(['2', '1'])
  expect(fillTags([{ id: 't', ids: ['2', 'gone'] }], items)[0]!.contents).toHaveLength(1)
})
