/*
 * Puts a table of answers in place of the transport, so that the real request functions and paging
 * run against it. `read` plays the list: it asks for page after page, adds the items to the rows
 * that `recommendedPages` looks at, and stops once `recordCount` asks for no further page. `asked`
 * notes each request with its page.
 */
import { beforeEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import type { FeedCard } from '../shared/knowledge.types'
import { mixIn, recommendedPages } from './recommended'

let answers: Record<string, (query: URLSearchParams) => unknown>
const asked: string[] = []
beforeEach(() => {
  asked.length = 0
  // Pages of ten: `page(23)` answers with 10, 10 and 3 articles, then with empty pages.
  const page = (count: number) => (query: URLSearchParams) => {
    const from = (Number(query.get('page')) - 1) * 10
    return Array.from({ length: Math.max(0, Math.min(10, count - from)) }, (_, n) => ({ id: `a${from + n}` }))
  }
  answers = {
    'question/feed/recommend': page(23),
    'question/feed/top': () => [{ id: 'a1' }, { id: 'top' }],
    'come-enjoy/recommend/random': (query) => ({ id: `sharer${query.get('page')}` }),
    'special-column/column-recommend/random': () => null,
  }
  setTransport(async ({ url }) => {
    const [path = '', query = ''] = url.split('knowledge-operation/')[1]!.split('?')
    asked.push(`${path} ${new URLSearchParams(query).get('page') ?? ''}`)
    // A path that isn't in the table fails with a 500.
    const answer = answers[path]
    return answer
      ? { status: 200, body: JSON.stringify(answer(new URLSearchParams(query))) }
      : { status: 500, body: '{}' }
  })
})

async function read(order = 1): Promise<string[]> {
  let rows: FeedCard[] = []
  const getList = recommendedPages(
    () => rows,
    () => order,
    () => true,
  )
  for (let page = 1; ; page++) {
    const { items, recordCount = 0 } = (await getList({ page, pageSize: 10 }))!
    rows = [...rows, ...items!]
    if (page >= Math.ceil(recordCount / 10)) return rows.map(({ id }) => id)
  }
}

test('the feed is read to its end: pinned articles first, each article once, cards between those of every second page', async () => {
  const ids = await read()
  expect(ids.slice(0, 2)).toEqual(['a1', 'top'])
  // Sorted, because cards land at random places. Pages 1 and 3 bring cards, asked for as their
  // pages 1 and 2; 'a1' is pinned and left out of its own page.
  expect([...ids].sort()).toEqual(
    [...Array.from({ length: 23 }, (_, n) => `a${n}`), 'sharer1', 'sharer2', 'top'].sort(),
  )
  expect(asked.filter((one) => one.startsWith('question/feed/recommend'))).toHaveLength(3)
})

test('a personal order goes on until nothing new is picked', async () => {
  let turn = 0
  // Picks p1, p2 and p2 again. The third page has nothing new, so its `recordCount` is 30 instead
  // of 31 and the reading ends.
  answers['recommend/personal'] = () => ({ data: [{ itemid: `p${Math.min(2, ++turn)}` }] })
  answers['question/feed/chosen'] = (query) => [{ id: query.get('ids') }]
  const ids = await read(3)
  expect(ids.filter((id) => id.startsWith('p'))).toEqual(['p1', 'p2'])
})

test('cards stand also where there is no article', () => {
  const card = { renderType: 'community' as const, id: 'c' }
  // Without articles each card goes in at place 0; since they are taken from the last to the
  // first, their order holds.
  expect(mixIn([], [card, { ...card, id: 'd' }]).map(({ id }) => id)).toEqual(['c', 'd'])
})
