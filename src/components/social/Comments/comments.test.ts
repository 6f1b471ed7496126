import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useCommentStore } from '../CommentInput/comment.store'
import { delComment, getCommentList, judgeComment } from './comments.actions'

interface Sent {
  url: string
  method: string
  body?: unknown
}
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

function serve({ url, method }: Sent): unknown {
  const { searchParams: query, pathname } = new URL(url, 'http://site')
  if (method === 'DELETE') {
    for (const key in server) server[key] = server[key]!.filter((id) => id !== pathname.split('/').pop())
    return null
  }
  if (method === 'POST') return comment('new')
  const all = server[query.get('businessId')!] ?? []
  const from = (Number(query.get('page')) - 1) * 10
  return { items: all.slice(from, from + 10).map(comment), recordCount: all.length }
}

beforeEach(() => {
  useCommentStore().$reset()
  server = { a: Array.from({ length: 24 }, (_, n) => `a${n}`), b: ['b0'] }
  asked = []
  answer = async (sent) => serve(sent)
  setTransport(async (sent) => {
    asked.push(sent as Sent)
    return { status: 200, body: JSON.stringify(await answer(sent as Sent)) }
  })
})
const ids = () => useCommentStore().commentList.map(({ id }) => id)

test('pages follow each other without a gap, also after a comment was deleted', async () => {
  await getCommentList({ businessId: 'a', reload: true })
  await delComment('a3')
  await getCommentList({ businessId: 'a', reload: false })
  await getCommentList({ businessId: 'a', reload: false })
  await getCommentList({ businessId: 'a', reload: false })
  expect(ids()).toEqual(server.a)
  expect(useCommentStore().commentList[0]!.content).toBe('<b>a0</b>')
})

test('who comes back to a long list asks for what is new at its top alone', async () => {
  await getCommentList({ businessId: 'a', reload: true })
  await getCommentList({ businessId: 'a', reload: false })
  for (const written of [2, 14]) {
    server.a!.unshift(...Array.from({ length: written }, (_, n) => `new${written}_${n}`))
    server.a!.splice(written + 3, 1)
    asked = []
    await getCommentList({ businessId: 'a', reload: true })
    expect([asked.length, ids()]).toEqual([written > 10 ? 2 : 1, server.a!.slice(0, ids().length)])
  }
  while (useCommentStore().hasMore) await getCommentList({ businessId: 'a', reload: false })
  expect(ids()).toEqual(server.a)
})

test('comments of another object never stand under this one', async () => {
  let release = () => {}
  answer = async (sent) => {
    if (sent.url.includes('businessId=a')) await new Promise<void>((go) => (release = go))
    return serve(sent)
  }
  const late = getCommentList({ businessId: 'a', reload: true })
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  await getCommentList({ businessId: 'b', reload: true })
  release()
  await late
  expect(ids()).toEqual(['b0'])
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
  expect([poster.commentText, cb.mock.calls.length, ids()]).toEqual(['', 1, ['new', 'b0']])
  const [lost, stored] = asked
    .filter(({ method }) => method === 'POST')
    .map(({ body }) => (JSON.parse(body as string) as { requestId: string }).requestId)
  expect(lost).toBe(stored)
})

test('a comment that stands already, for its first answer got lost, reads as it was sent last', async () => {
  await getCommentList({ businessId: 'b', reload: true })
  answer = async () => ({ ...comment('b0'), content: 'well' })
  await judgeComment({ businessId: 'b', businessType: 1, title: 'B', commentText: 'well' })
  expect(useCommentStore().commentList.map(({ content }) => content)).toEqual(['well'])
})
