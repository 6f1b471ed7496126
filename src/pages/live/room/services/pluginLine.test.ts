/*
 * Plays the container's plug-in for a room. The mock of `startPlugin` records the parameters and
 * the callback of each call in `sent`; `calls` reads from there what the page asked, and `tell`
 * answers through the callback. What the room passes on as news gathers in `heard`. Both arrays
 * are shared and emptied before each test, because `sent[0]` has to be the join call of the
 * current room.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import type { LiveRoom } from '../../shared/live.types'
import type { RoomNews } from '../../shared/roomLine.types'
import { makeOwnTalk } from './ownLines'
import { joinPluginRoom } from './pluginLine'

/**
 * `vi.mock` is moved above the imports, so the array that its factory uses has to be hoisted as
 * well.
 */
const sent = vi.hoisted((): { list: unknown[]; hear: (text: string) => void }[] => [])
vi.mock('@/bridge/startPlugin', () => ({
  startPlugin: (
    _: string,
    { androidParams, androidSuc }: { androidParams: unknown[]; androidSuc: (text: string) => void },
  ) => Promise.resolve(void sent.push({ list: androidParams, hear: androidSuc })),
}))
vi.mock('../../shared/live.api', async (original) => ({
  ...(await original<object>()),
  isLecturer: () => Promise.resolve(true),
}))

const heard: RoomNews[] = []
function join(isIos: boolean, from = {}) {
  // The mere presence of `window.Gensee` makes the room take the iOS way; `beforeEach` removes it
  // again.
  if (isIos) window.Gensee = { openGensee: () => undefined }
  return joinPluginRoom(
    { id: '7' } as LiveRoom,
    { news: (news) => heard.push(news), call: () => undefined, connected: () => undefined, isHere: () => true },
    from,
    makeOwnTalk(),
  )
}
const tell = (code: number | string, data?: unknown) => sent[0]!.hear(JSON.stringify({ code, data }))
/**
 * The number of a call is the last of its parameters.
 */
const calls = () => sent.map(({ list }) => list.at(-1))

beforeEach(() => {
  sent.length = heard.length = 0
  delete window.Gensee
  root.global.currentUser = { id: 'me', name: 'lin', fullName: '林夏' }
})

test('the start call names every address with its values encoded, and who may broadcast', async () => {
  await join(false, { type: '6', businessId: 'a&b', homeConfigId: 'h 1' })
  const { list } = sent[0]!
  expect(list).toHaveLength(18)
  // `URLSearchParams` writes a space as "+" and "&" as "%26", so an id can't break the query
  // apart.
  expect(list[1]).toMatch(/\/room\/7\?type=6&businessId=a%26b&homeConfigId=h\+1$/)
  expect([list[3], list[5], list[8], list[9], list[10], list[12], list[17]]).toEqual([
    '7',
    '林夏',
    'lin',
    'live',
    true,
    'me',
    0,
  ])
})

test.each([
  [
    'Android',
    false,
    (msgId: string, id: string, text: string) => ({ userInfo: { id, name: id }, chatMsg: text, sendTime: 5, msgId }),
    [0, 2, 1],
  ],
  [
    'iOS',
    true,
    (msgId: string, id: string, text: string) => ({
      senderUserID: id,
      senderName: id,
      content: text,
      sendTime: 5,
      msgId,
      ...(id === 'me' && { sendSuc: '1' }),
    }),
    [0, 4, 5, 6, 7, 8, 10, 2, 6],
  ],
])("on %s a line counts as sent with its own echo, not with somebody else's", async (_, isIos, chat, asked) => {
  // On iOS the listeners 4 to 8 and 10 follow the join as soon as message 1 arrives, and leaving
  // is number 6 with a word instead of number 1.
  const line = await join(isIos)
  tell(1, {})
  let isSent = false
  const sending = line.say({ id: 'me-1', text: '好' }).then(() => (isSent = true))
  // The same text from another sender, with the code as a string this time: it is shown but must
  // not settle the sending.
  tell('3', chat('x', 'other', '好'))
  await Promise.resolve()
  expect(isSent).toBe(false)
  tell(3, chat('me-1', 'me', '好'))
  await sending
  expect(heard.flatMap(({ chat: lines = [] }) => lines.map(({ id, memberId }) => [id, memberId]))).toEqual([
    ['x', 'other'],
    ['me-1', 'me'],
  ])
  line.leave()
  // After `leave` a message is dropped, so `heard` stays at two.
  tell(3, chat('late', 'other', '?'))
  expect(heard).toHaveLength(2)
  expect(calls()).toEqual(asked)
})

test('an own question keeps its place when the plug-in names it anew; answers and withdrawals find it', async () => {
  const line = await join(false)
  const question = {
    strQuestionId: 'q9',
    strQuestionContent: '为什么？',
    strQuestionOwnerName: '林夏',
    dwQuestionTime: 5,
    dwAnswerTime: '0',
  }
  const asking = line.ask({ id: 'me-2', text: '为什么？' })
  // The echo has only the text in common with the sent question; from here on "q9" stands for
  // "me-2".
  tell(4, question)
  await asking
  // The same answer told twice must appear once.
  for (let again = 0; again < 2; again++)
    tell(4, { ...question, strAnswerContent: '因为', strAnswerOwnerName: '何明远', dwAnswerTime: 9 })
  expect(heard.at(-1)!.questions).toEqual([
    {
      id: 'me-2',
      memberId: 'me',
      name: '林夏',
      text: '为什么？',
      time: 5,
      answers: [{ name: '何明远', text: '因为', time: 9 }],
    },
  ])
  // This is the iOS form in a room joined the Android way: the reader goes by the message's
  // fields, not by the phone.
  tell(4, {
    question: { questionId: 'q9', qContent: '为什么？', ownerName: '林夏', time: 5, isCanceled: '1', isQuestion: 1 },
  })
  tell(15, true)
  expect(heard.slice(-2)).toEqual([{ withdrawn: { ids: ['me-2'] } }, { isAllAskingMuted: true }])
})
