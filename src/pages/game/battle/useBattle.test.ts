/*
 * Plays battles of two questions on fake timers, with the service's verdicts mocked and the other
 * side's messages passed in through `hear`. The waits are sums of the pauses that useBattle
 * exports, so the tests follow when those change. Each battle runs in its own effect scope, and
 * stopping that scope clears its timers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import * as battles from './battle.api'
import { PkMessageType, pkSocket } from './pkSocket'
import { PATIENCE, PAUSES, useBattle } from './useBattle'

const question = (id: string) => ({ id, content: '', questionAttrCopys: [{ id: 'a', name: '1', value: '' }] })
/**
 * The type is text here, as it may arrive; an empty answer still counts as one.
 */
const THEIR = { type: String(PkMessageType.ANSWER_CURRENT_FINISH), payload: { answer: '', rightCount: 0 } }
let scope: EffectScope
const ended = vi.fn()
const refused = vi.fn()
const send = vi.spyOn(pkSocket, 'send').mockReturnValue()
const ask = vi.spyOn(battles, 'getNextQuestionApi')

const begin = () =>
  (scope = effectScope()).run(() =>
    useBattle({
      recordId: 'r',
      paper: { questions: ['q1', 'q2'].map(question), questionNum: 2 },
      players: { initiatorInfo: {}, opponentInfo: {} },
      isOpponent: false,
      answerTime: 10,
      onEnd: ended,
      onRefused: refused,
    }),
  )!
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)

beforeEach(() => {
  vi.useFakeTimers()
  // Clears the recorded calls but not the mocked behaviour, so `send` stays without effect.
  vi.clearAllMocks()
  ask.mockResolvedValue({ currentMember: { rightCount: 1, question: { isRight: 1, questionAttrCopys: [] } } })
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('the next question waits for both; an answer without a choice counts, and an early one is kept', async () => {
  const { index, choose, hear, sides } = begin()
  // Ignored, because the battle still waits for its first countdown.
  choose(['1'], true)
  expect(ask).not.toHaveBeenCalled()
  await pass(PAUSES.first)
  choose(['1'], true)
  // Ignored as well: the first choice has been handed in, so the service is asked once.
  choose(['1'], true)
  await pass(5000)
  expect([ask.mock.calls.length, index.value]).toEqual([1, 0])
  // The other side is quick: its second answer comes before this phone shows the question.
  hear(THEIR)
  // Stored in second place and so belongs to q2, though this phone still shows q1.
  hear(THEIR)
  await pass(PAUSES.marks)
  expect([index.value, sides.initiatorInfo.rightCount]).toEqual([1, 1])
  await pass(PAUSES.next)
  choose(['1'], true)
  await pass(PAUSES.marks)
  expect(ended).toHaveBeenCalledExactlyOnceWith('q2')
  expect(send.mock.calls.map(([{ type, questionId }]) => [type, questionId])).toEqual([
    [PkMessageType.ANSWER_TIME_UP, 'q1'],
    [PkMessageType.ANSWER_TIME_UP, 'q2'],
  ])
})

test('whoever is left goes on alone; a question without a choice is handed in when its time is over', async () => {
  const { hear } = begin()
  await pass(PAUSES.first + 1000)
  expect(hear({ type: PkMessageType.USER_LEAVE })).toBeTruthy()
  expect(hear({ type: PkMessageType.USER_LEAVE })).toBeUndefined()
  // 9 of q1's 10 seconds are left, and q2 gets its full 10; the extra 100 ms each time leave room
  // for the tick that finds the time over.
  await pass(9100 + PAUSES.marks + PAUSES.next + 10_100 + PAUSES.marks)
  expect(ask.mock.calls.map(([{ questionId, answer }]) => [questionId, answer])).toEqual([
    ['q1', ''],
    ['q2', ''],
  ])
  expect(ended).toHaveBeenCalledOnce()
})

test('a short break of the line or a full service loses nothing; a refusal ends the battle and its clock', async () => {
  const { choose, seconds } = begin()
  await pass(PAUSES.first)
  // Neither failure counts as a refusal, so both are tried again after 800 and 1600 ms: 2400 in
  // all, within the 2500 that pass below.
  ask.mockRejectedValueOnce({ status: 0 }).mockRejectedValueOnce({ status: 422, body: { errorCode: 999001 } })
  choose(['1'], true)
  await pass(2500)
  expect([ask.mock.calls.length, send.mock.calls.length, refused.mock.calls.length]).toEqual([3, 1, 0])
  scope.stop()

  const next = begin()
  await pass(PAUSES.first)
  // This code is a refusal, so it isn't tried again: the battle stops its clock and calls
  // onRefused.
  ask.mockRejectedValueOnce({ status: 422, body: { errorCode: 32108 } })
  next.choose(['1'], true)
  await pass(0)
  const stood = next.seconds.value
  await pass(20_000)
  expect([refused.mock.calls.length, next.seconds.value]).toEqual([1, stood])
  // The first battle's clock stopped with its scope; otherwise the 20 seconds would have run it
  // down to 0.
  expect(seconds.value).toBeGreaterThan(0)
})

test('an answer that the line has lost holds nobody up', async () => {
  const { choose, index } = begin()
  await pass(PAUSES.first)
  choose(['1'], true)
  // The limit is set with the verdict: 10 seconds for the question and 25 of patience. One
  // millisecond before it the question still stands.
  await pass(10_000 + PATIENCE - 1)
  expect(index.value).toBe(0)
  await pass(1 + PAUSES.marks)
  expect(index.value).toBe(1)
})
