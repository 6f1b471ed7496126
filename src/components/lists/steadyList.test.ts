import { expect, test } from 'vitest'
import { byPage, steadyPages, type OffsetQuery } from './steadyList'

const SIZE = 3
/** A list on the server, and the phone that reads it page by page, as the app's lists do. */
function read(count: number, tellsTotal = true) {
  const server = Array.from({ length: count }, (_, n) => ({ id: `${n}` }))
  const asked: OffsetQuery[] = []
  let rows: { id: string }[] = []
  const answer = async (query: OffsetQuery) => {
    asked.push(query)
    return {
      items: server.slice(query.start, query.start + query.pageSize),
      ...(tellsTotal && { recordCount: server.length }),
    }
  }
  const getList = steadyPages(() => rows, answer)
  let page = 0
  let hasMore = true
  async function next() {
    const { items, recordCount } = (await getList({ page: ++page, pageSize: SIZE }))!
    rows = [...rows, ...items!]
    hasMore = page < Math.ceil(recordCount! / SIZE)
  }
  async function toEnd() {
    while (hasMore) await next()
    return rows.map(({ id }) => id).join(' ')
  }
  return { server, asked, next, toEnd, getList }
}

test('a list that stands still is read page by page, without a question too many', async () => {
  const { toEnd, asked } = read(7)
  expect(await toEnd()).toBe('0 1 2 3 4 5 6')
  expect(asked.map(({ start }) => start)).toEqual([0, 3, 6])
})

test.each<[string, (server: { id: string }[]) => unknown, string]>([
  ['two are added on top', (server) => server.unshift({ id: 'b' }, { id: 'a' }), '0 1 2 3 4 5 6 7'],
  [
    'a whole page is added on top',
    (server) => server.unshift({ id: 'c' }, { id: 'b' }, { id: 'a' }),
    '0 1 2 3 4 5 6 7',
  ],
  ['two above are deleted', (server) => server.splice(0, 2), '0 1 2 3 4 5 6 7'],
  ['all that follows is deleted', (server) => server.splice(3), '0 1 2'],
])('each row stands once, and none is missed, while %s', async (_, change, all) => {
  const { server, next, toEnd } = read(8)
  await next()
  change(server)
  expect(await toEnd()).toBe(all)
})

test.each([6, 7])('a service that tells no total is read to its end, each of %i rows once', async (count) => {
  const { server, next, toEnd } = read(count, false)
  await next()
  server.unshift({ id: 'new' })
  expect(await toEnd()).toBe(Array.from({ length: count }, (_, n) => n).join(' '))
})

test('loaded again in place, its pages follow each other; a service that counts in pages gives the same rows', async () => {
  const { getList } = read(8)
  const pages = await Promise.all([1, 2, 3].map((page) => getList({ page, pageSize: SIZE })))
  expect(pages.map((answer) => answer!.items!.map(({ id }) => id).join(''))).toEqual(['012', '345', '67'])

  const ask = byPage(async ({ page, pageSize }) => ({
    items: Array.from({ length: pageSize }, (_, n) => (page - 1) * pageSize + n),
    recordCount: 99,
  }))
  expect((await ask({ start: 17, pageSize: 10 }))!.items).toEqual([17, 18, 19])
})
