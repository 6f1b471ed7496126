/*
 * Takes useMatching through whole meetings on fake timers. The tests play the service: they feed
 * messages to the handler that was bound last, then compare the types that were sent, the dialog
 * and the pages the member is led to. Config, storage and the current part live in modules, so
 * they are reset before each test. `sent` and the calls of `leavePage` add up within a test, so
 * their order is part of what is checked.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import * as members from '@/common/api/member.api'
import * as system from '@/common/api/system.api'
import * as navigation from '@/common/navigation/navigation'
import * as battles from './battle.api'
import { clearStorage } from './keptPlayers'
import { endPart } from './myPart'
import { clearConfigData } from './pkConfig'
import { type PkHandler, PkMessageType, pkSocket } from './pkSocket'
import { type Meeting, useMatching } from './useMatching'

const {
  ON_LINE,
  RANDOM_MATCH_SEND,
  USER_MATCH,
  USER_MATCH_ACK,
  RANDOM_MATCH_ACK,
  USER_RANDOM_MATCH_ROBOT,
  USER_LEAVE,
} = PkMessageType
let scope: EffectScope
/**
 * Set by the mocked `bind`, so messages go straight to the page's handler without a socket.
 */
let hear: PkHandler
const sent: number[] = []
const leave = vi.spyOn(navigation, 'leavePage').mockResolvedValue()
const detail = vi.spyOn(battles, 'getCompetitionDetailApi')
const matchType = vi.spyOn(battles, 'getMatchTypeApi')
const validate = vi.spyOn(battles, 'getBeforeValidateApi')
const enter = vi.spyOn(battles, 'getRecordEnterApi')
vi.spyOn(members, 'userAvatar').mockResolvedValue({ fullName: 'B' })
vi.spyOn(navigation, 'currentPage').mockReturnValue({ name: 'answerPage' } as never)
vi.spyOn(battles, 'getOpponentMemberApi').mockResolvedValue({ fullName: 'B' })
vi.spyOn(system, 'getPkIntegralApi').mockResolvedValue([])
vi.spyOn(pkSocket, 'connect').mockReturnValue()
vi.spyOn(pkSocket, 'bind').mockImplementation((handler) => void (hear = handler))
// `connect` is mocked and no socket is held, so the real `send` would return at once; this one
// notes the type as a number.
vi.spyOn(pkSocket, 'send').mockImplementation(({ type }) => void sent.push(Number(type)))

const begin = (more: Partial<Meeting> = {}) =>
  (scope = effectScope()).run(() => useMatching({ gameId: 'g', recordId: 'own', kind: 2, ...more }))!
/**
 * Counts in seconds, unlike its namesake in the tests of useBattle.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const places = () => leave.mock.calls.map(([to]) => (typeof to === 'object' ? to.name : to))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  clearConfigData()
  clearStorage()
  // Forgets the record without sending USER_LEAVE; a leftover one could add that message to the
  // next test when another record is taken.
  endPart()
  sent.length = 0
  // Set anew each time, because clearing the mocks keeps a rejection that an earlier test has put
  // in.
  detail.mockResolvedValue({ id: 'g', name: '' })
  matchType.mockResolvedValue({ matchType: 2 })
  validate.mockResolvedValue()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('three calls for anybody, then a robot is offered; only a yes starts it', async () => {
  const { dialog, click, countDownNumber, players } = begin()
  await pass(10.1)
  // The match type isn't asked for here; the calls alone go out.
  expect([sent, matchType.mock.calls.length]).toEqual([[RANDOM_MATCH_SEND, RANDOM_MATCH_SEND, RANDOM_MATCH_SEND], 0])
  await pass(3)
  expect(dialog.isOpen).toBe(true)
  click(1)
  // No time passes, but the promises that the click has resolved get to run.
  await pass(0)
  expect(sent.at(-1)).toBe(USER_RANDOM_MATCH_ROBOT)
  hear({ type: '1010', payload: { roleType: 1, memberId: 'robot' } })
  await pass(0)
  // With roleType 1 the fetched player stands as the initiator, and a count of 3 seconds begins
  // before the answer page.
  expect([countDownNumber.value, players.value.initiatorInfo.fullName]).toEqual([3, 'B'])
  await pass(3)
  expect(places()).toEqual(['answerPage'])
})

test('whoever is matched already enters no second battle', async () => {
  begin()
  await pass(4.5)
  hear({ type: RANDOM_MATCH_ACK, payload: { recordId: 'theirs' } })
  // Comes right after the offer, before the next step could take it up, so the offered record is
  // neither validated nor entered.
  hear({ type: USER_MATCH_ACK, payload: { roleType: 0, memberId: 'm' } })
  await pass(4)
  expect([sent.includes(USER_MATCH), validate.mock.calls.length, places()]).toEqual([false, 0, ['answerPage']])
})

test('a battle that waits is entered at the next step', async () => {
  begin()
  await pass(4.5)
  hear({ type: RANDOM_MATCH_ACK, payload: { recordId: 'theirs' } })
  await pass(3)
  // The offered record is checked with the service first; USER_MATCH is the last message after
  // that.
  expect(validate).toHaveBeenCalledWith({ recordId: 'theirs' })
  expect(sent.at(-1)).toBe(USER_MATCH)
})

test('whoever comes too late to the battle of another is offered a robot', async () => {
  validate.mockRejectedValue({ status: 422, body: { errorCode: 32110 } })
  const { dialog, click } = begin()
  await pass(4.5)
  hear({ type: RANDOM_MATCH_ACK, payload: { recordId: 'theirs' } })
  await pass(3)
  expect(dialog.isOpen).toBe(true)
  click(1)
  await pass(0)
  // The refused entry leads to no page: the member stays, and the yes asks for a robot.
  expect([sent.at(-1), places()]).toEqual([USER_RANDOM_MATCH_ROBOT, []])
})

test('another battle leaves none, and once both want it they are found also without a further word', async () => {
  vi.spyOn(battles, 'getInitiatePkApi').mockResolvedValue({ id: 'next' })
  begin({ isAgain: true })
  await pass(9)
  // Nine seconds bring no call for anybody: the other side has to agree first.
  expect(sent).toEqual([PkMessageType.MATCH_AGAIN])
  hear({ type: PkMessageType.AGAIN_MATCH_SURE })
  // No message follows the agreement, so the call has to come from the passing of time alone.
  await pass(4.1)
  expect(sent.at(-1)).toBe(RANDOM_MATCH_SEND)
})

// Each row holds its title, the changes to the meeting, the failure to set up and the page where
// the member ends.
test.each([
  ['the rules do not come', {}, () => detail.mockRejectedValue({ status: 422, body: { errorCode: 39101 } }), 'goPk'],
  [
    'an invitation is over',
    { kind: 1, entry: 'link' } as const,
    () => validate.mockRejectedValue({ status: 422, body: { errorCode: 32108 } }),
    '/home',
  ],
])('when %s the member is told, and led out of the battle', async (_, more, fail, place) => {
  fail()
  const { dialog, click } = begin(more)
  // Longer than the 13 seconds after which a robot is offered above, so such an offer would show.
  await pass(20)
  // USER_LEAVE is left out of the comparison and may be sent or not; nothing else may go out.
  expect([dialog.isOpen, sent.filter((type) => type !== PkMessageType.USER_LEAVE)]).toEqual([true, []])
  click(1)
  await pass(0)
  expect([places(), sent.includes(USER_RANDOM_MATCH_ROBOT)]).toEqual([[place], false])
})

test('a friend who came in while the line was broken is let go, unless the word of it was only late', async () => {
  const ack = { type: USER_MATCH_ACK, payload: { roleType: 0, memberId: 'm' } }
  // The service knows of the friend, while the phone has had no word of the arrival.
  enter.mockResolvedValue({ status: true })
  const { dialog, click } = begin({ kind: 1 })
  await pass(0)
  hear({ type: ON_LINE })
  // Longer than the 2000 ms of LATE, so the word no longer counts as being on its way.
  await pass(3)
  expect([dialog.isOpen, sent]).toEqual([true, [USER_LEAVE]])
  click(1)
  await pass(0)
  expect(places()).toEqual(['goPk'])
  // afterEach stops only the scope held last, so the first meeting has to be ended here.
  scope.stop()

  const late = begin({ kind: 1 })
  hear({ type: ON_LINE })
  await pass(1)
  // One second after the line came back, within LATE: the battle goes on without a dialog.
  hear(ack)
  await pass(4)
  // 'goPk' is left from the first half; only 'answerPage' belongs to this meeting.
  expect([late.dialog.isOpen, places()]).toEqual([false, ['goPk', 'answerPage']])
})

test('who is in another app to send the link is waited for; what the friend answers meanwhile is kept', async () => {
  const keep = vi.spyOn(pkSocket, 'keep')
  const go = (name: 'pause' | 'resume') => document.dispatchEvent(new Event(name))
  const { countDownNumber, dialog } = begin({ kind: 1 })
  await pass(0)
  go('pause')
  const answer = { type: PkMessageType.ANSWER_CURRENT_FINISH, payload: { answer: '1' } }
  // The word of a friend who is already there may reach the phone only after the member.
  enter.mockResolvedValue({ status: true })
  go('resume')
  await pass(1)
  // Whoever was left alone in the battle before still answers.
  hear({ type: PkMessageType.ANSWER_CURRENT_FINISH, payload: { answer: '2' } })
  hear({ type: USER_MATCH_ACK, payload: { roleType: 0, memberId: 'm' } })
  await pass(1)
  go('pause')
  await pass(12)
  hear(answer)
  // One second of the count ran before the pause, from 3 to 2; the twelve in the other app take
  // nothing off it.
  expect([countDownNumber.value, dialog.isOpen, places()]).toEqual([2, false, []])
  go('resume')
  await pass(2)
  // Only the answer that came after USER_MATCH_ACK is kept; the '2' from before it is dropped, and
  // no USER_LEAVE goes out.
  expect([places(), sent, keep.mock.calls]).toEqual([['answerPage'], [], [[answer]]])
})

test('who is in another app while the friend leaves again reads so when they are back', async () => {
  const { dialog, click } = begin({ kind: 1 })
  await pass(0)
  document.dispatchEvent(new Event('pause'))
  hear({ type: USER_MATCH_ACK, payload: { roleType: 0, memberId: 'm' } })
  await pass(1)
  // The friend came and went during the pause, so the count must not lead to the answer page after
  // the return.
  hear({ type: USER_LEAVE })
  await pass(10)
  document.dispatchEvent(new Event('resume'))
  await pass(5)
  expect([dialog.isOpen, places()]).toEqual([true, []])
  click(1)
  await pass(0)
  // Nothing is sent on the way out: the other side has left already.
  expect([places(), sent]).toEqual([['goPk'], []])
})
