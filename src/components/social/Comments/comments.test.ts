/*
 * Runs the comment actions against a small server held in memory, which setTransport puts beneath
 * http. Each request is noted in asked and then handed to answer, which is serve unless a test
 * swaps it to hold a request back or to let it fail. The tests compare the ids in the store with
 * the lists in server. Store, lists and answer are set afresh before each test, since all tests
 * share them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useCommentStore } from '../CommentInput/comment.store'
import { delComment, getCommentList, judgeComment } from './comments.actions'

interface Sent {
  url: string
  method: string
  body?: unknown
}
/**
 * The content bears entities, so that a test can tell whether the store holds decoded markup.
 */
const comment = (id: string) => ({
  id,
  memberId: '1',
  memberName: 'Lin',
  createTime: 1,
  content: `&lt;b&gt;${id}&lt;/b&gt;`,
})
/** Comments of each object on the server, and what was asked. */
let server: Record<string, string[]>
let asked: Sent[]
let answer: (sent: Sent) => Promise<unknown>
/** How many the server gives at once. */
let most: number

function serve({ url, method, body }: Sent): unknown {
  const { searchParams: query, pathname } = new URL(url, 'http://site')
  if (method === 'DELETE') {
    // The path of a deletion names only the comment, so its id is sought in the lists of all
    // objects.
    for (const key in server) server[key] = server[key]!.filter((id) => id !== pathname.split('/').pop())
    return null
  }
  if (method === 'POST') {
    server[(JSON.parse(body as string) as { businessId: string }).businessId]!.unshift('new')
    return null
  }
  const all = server[query.get('businessId')!] ?? []
  // A page may be smaller than asked for, and the offset counts by the cut size: with most at 20,
  // page 2 of size 40 gives rows 20 to 39.
  const size = Math.min(Number(query.get('pageSize')), most)
  const from = (Number(query.get('page')) - 1) * size
  return { items: all.slice(from, from + size).map(comment), recordCount: all.length }
}

beforeEach(() => {
  useCommentStore().$reset()
  server = { a: Array.from({ length: 24 }, (_, n) => `a${n}`), b: ['b0'] }
  asked = []
  most = 100
  answer = async (sent) => serve(sent)
  // The request is noted before its answer is awaited, so one that is held back counts already.
  setTransport(async (sent) => {
    asked.push(sent as Sent)
    return { status: 200, body: JSON.stringify(await answer(sent as Sent)) }
  })
})
const ids = () => useCommentStore().commentList.map(({ id }) => id)

test('pages follow each other, each comment once; a deleted one goes', async () => {
  await getCommentList({ businessId: 'a', reload: true })
  // The new row moves the others down by one, so the next page begins with a row that is already
  // listed.
  server.a!.unshift('new')
  // On a slow line the member asks for the same page once more.
  await Promise.all([1, 2].map(() => getCommentList({ businessId: 'a', reload: false })))
  // A deletion moves later rows up by one: a next page found by its number alone would skip a row.
  await delComment('a2')
  while (useCommentStore().hasMore) await getCommentList({ businessId: 'a', reload: false })
  await delComment('a3')
  // The row in front came after the first page was read, so the list doesn't have it.
  expect(ids()).toEqual(server.a!.slice(1))
  expect(useCommentStore().commentList[0]!.content).toBe('<b>a0</b>')
})

test('who comes back to a long list finds the place again, and each row as it is by now', async () => {
  server.a = Array.from({ length: 60 }, (_, n) => `a${n}`)
  await getCommentList({ businessId: 'a', reload: true })
  await getCommentList({ businessId: 'a', reload: false })
  server.a.splice(12, 1)
  asked = []
  await getCommentList({ businessId: 'a', reload: true })
  // One request has to bring all 20 rows that stood there before: a12 is gone and a20 has moved
  // in.
  expect([asked.length, ids()]).toEqual([1, server.a.slice(0, 20)])
  while (useCommentStore().hasMore) await getCommentList({ businessId: 'a', reload: false })
  expect(ids()).toEqual(server.a)
  most = 20
  await getCommentList({ businessId: 'a', reload: true })
  while (useCommentStore().hasMore) await getCommentList({ businessId: 'a', reload: false })
  expect(ids()).toEqual(server.a)
})

test('comments of another object never stand under this one', async () => {
  let release = () => {}
  answer = async (sent) => {
    // Only requests for a wait, so the answer for b overtakes the earlier one.
    if (sent.url.includes('businessId=a')) await new Promise<void>((go) => (release = go))
    return serve(sent)
  }
  const late = getCommentList({ businessId: 'a', reload: true })
  // Until the request has reached answer, release is still the empty function, and calling it
  // would leave late waiting for ever.
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  await getCommentList({ businessId: 'b', reload: true })
  release()
  await late
  expect(ids()).toEqual(['b0'])
  // A load that fails must still clear the rows of the object before it and end the loading state.
  answer = () => Promise.reject(new Error('lost'))
  await expect(getCommentList({ businessId: 'a', reload: true })).rejects.toMatchObject({ status: 0 })
  expect([ids(), useCommentStore().loading]).toEqual([[], false])
})

test('a comment whose answer got lost stays written, and the host hears only of the one that was stored', async () => {
  await getCommentList({ businessId: 'b', reload: true })
  const cb = vi.fn()
  const poster = { businessId: 'b', businessType: 1, title: 'B', commentText: 'well', cb }
  answer = () => Promise.reject(new Error('lost'))
  await expect(judgeComment(poster)).rejects.toMatchObject({ status: 0 })
  expect([poster.commentText, cb.mock.calls.length]).toEqual(['well', 0])
  answer = async (sent) => serve(sent)
  await judgeComment(poster)
  expect([poster.commentText, cb.mock.calls.length]).toEqual(['', 1])
  await vi.waitFor(() => expect(ids()).toEqual(['new', 'b0']))
  const [lost, stored] = asked
    .filter(({ method }) => method === 'POST')
    .map(({ body }) => (JSON.parse(body as string) as { requestId: string }).requestId)
  expect(lost).toBe(stored)
})
