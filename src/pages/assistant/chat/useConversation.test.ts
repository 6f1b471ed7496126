/*
 * Runs the conversation against a mocked `chat` that keeps the callbacks of every stream it opens.
 * A test plays the service by calling `onMessage` and `onErrorOrClose` itself, in whatever order
 * it wants to check, then looks at the list and at what was told. Streams and told texts are
 * emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { addTexts } from '@/common/i18n/i18n'
import type { AiChatRequest, AiChatStreamMessage } from '../shared/chat.types'
import * as api from './chat.api'
import { useConversation } from './useConversation'
import en from '../texts/en.json'
import zh_cn from '../texts/zh_cn.json'

// The refusal without a message falls back to a translated text, so the texts have to be
// registered.
addTexts({ zh_cn, en })

interface Stream {
  params: AiChatRequest
  onMessage: (message: AiChatStreamMessage) => void
  onErrorOrClose: (failure?: unknown) => void
}
const streams: Stream[] = []
const told: string[] = []
const piece = (delta: string, more: AiChatStreamMessage['data'] = {}) => ({ code: 200, data: { delta, ...more } })
const start = (goesOn = true) =>
  effectScope().run(() => useConversation({ tell: (text) => told.push(text), goesOn: () => goesOn }))!
/**
 * `sendChat` adds just the answer entry, so the question is pushed first: after one call on an
 * empty list, index 0 is the question and index 1 its answer.
 */
const ask = (talk: ReturnType<typeof start>, question: string): Stream => {
  talk.push({ role: 'user', content: question })
  talk.sendChat({ question, businessType: 1 } as AiChatRequest)
  return streams.at(-1)!
}
const texts = ({ conversation }: ReturnType<typeof start>) => conversation.chatList.map(({ content }) => content)

beforeEach(() => {
  streams.length = told.length = 0
  vi.spyOn(api, 'chat').mockImplementation((stream) => {
    streams.push(stream)
    // Each stream needs a controller of its own: the conversation tells the current stream from an
    // older one by comparing controllers, and a shared one would let late pieces through.
    return new AbortController()
  })
})

test('an answer grows in its own entry and takes its own further questions along', async () => {
  // Resolved by hand through `bring`, so the further questions can arrive after the conversation
  // has changed.
  let bring!: (found: object) => void
  vi.spyOn(api, 'getExtensionQestion').mockReturnValue(new Promise((resolve) => (bring = resolve)))
  const talk = start()
  const stream = ask(talk, '一')
  stream.onMessage(piece('答', { sessionId: 's', chatId: 'c', publicDomain: false }))
  // One event that can't be read costs nothing of the rest.
  stream.onErrorOrClose(new SyntaxError('json'))
  stream.onMessage(piece('案', { finished: true }))
  const [, answer] = talk.conversation.chatList
  // The empty `extension` has no keyword yet, which marks it as still waited for.
  expect(answer).toMatchObject({ content: '答案', chatId: 'c', publicDomain: false, finished: true, extension: {} })
  expect(talk.conversation).toMatchObject({ loading: false, sessionId: 's' })
  // Another conversation is open by the time they come.
  talk.begin({ list: [{ role: 'user', content: '旧' }] })
  bring({ data: { keyword: '安全', relationQuestions: ['?'] } })
  // The entry has left the open list but is still filled, because the request holds on to the
  // entry itself. That happens some promise steps after `bring`, hence the wait.
  await vi.waitFor(() => expect(answer!.extension).toMatchObject({ keyword: '安全' }))
  expect(talk.conversation.chatList).toEqual([{ role: 'user', content: '旧' }])
})

// Each row gives the way the stream fails and what the member is told: a lost or closed connection
// says nothing, a refusal does.
test.each([
  ['breaks', (stream: Stream) => stream.onErrorOrClose(new Error('lost')), []],
  ['ends too early', (stream: Stream) => stream.onErrorOrClose(), []],
  ['is refused', (stream: Stream) => stream.onMessage({ event: 'error', code: 'x', msg: '不行' }), ['不行']],
  ['is refused without a word', (stream: Stream) => stream.onMessage({ code: 500, msg: '' }), ['系统错误']],
])('a stream that %s ends its answer; the next one gets nothing of it', (_, fail, said) => {
  const talk = start()
  const first = ask(talk, '一')
  first.onMessage(piece('半'))
  fail(first)
  expect([talk.conversation.loading, talk.conversation.chatList[1]!.ended, told]).toEqual([false, 'broken', said])
  const second = ask(talk, '二')
  // By now the second stream is the current one, so '迟到' is dropped and the close of the first
  // doesn't end the second: `loading` stays true.
  first.onMessage(piece('迟到'))
  first.onErrorOrClose()
  second.onMessage(piece('全'))
  expect([texts(talk), talk.conversation.loading]).toEqual([['一', '半', '二', '全'], true])
})

test('where further questions are switched off, nothing is waited for', () => {
  const talk = start(false)
  ask(talk, '一').onMessage(piece('答', { finished: true }))
  // An empty keyword, unlike a missing one, says that nothing more is coming.
  expect(talk.conversation.chatList[1]!.extension).toEqual({ keyword: '' })
})

test('the same question once more takes the place of what broke off', () => {
  const talk = start()
  ask(talk, '一').onMessage(piece('半', { sessionId: 's' }))
  talk.pauseChat()
  expect(talk.conversation.chatList[1]!.ended).toBe('stopped')
  // The old entry is emptied and filled again, so '半' becomes '全部' and the list stays at two. The
  // session id learnt from the first piece is added to the repeated request.
  talk.askAgain()
  streams[1]!.onMessage(piece('全部'))
  expect([texts(talk), streams[1]!.params]).toEqual([
    ['一', '全部'],
    { question: '一', businessType: 1, sessionId: 's' },
  ])
})

test('a favourite goes on from its answer only once', () => {
  const talk = start()
  // The `chatId` is taken over because `detailType` is 2; with another value it would start empty.
  talk.begin({ list: [], data: { id: 's', chatId: 'c', detailType: 2 } })
  expect(talk.conversation).toMatchObject({ sessionId: 's', chatId: 'c' })
  ask(talk, '一').onMessage(piece('答'))
  // The first message of the answer clears it, so the next question no longer refers to the
  // favourite.
  expect(talk.conversation.chatId).toBe('')
})
