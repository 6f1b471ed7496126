/*
 * Checks the chain of analysis requests and the rule that one message speaks at a time, with a
 * spied request and fake timers. The tested module keeps its state between tests, so each test
 * ends by clearing the chain.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as api from './sparring.api'
import { GENERATION_STATUS, type GenerationStatus } from './sparring.types'
import { clearAnalyze, getAllAnalyze, setAnalyze, setPlayInstance, stopPlayInstance } from './sparringDialogueState'

const { NOT_EXIST, GENNING, SUCCESS } = GENERATION_STATUS
const ask = vi.spyOn(api, 'getAnalyzeBatch')
/**
 * Returns the very object that was registered, so a test sees the changes made to it.
 */
const watcher = (answerId: string, status: GenerationStatus = GENNING) => {
  const own = { status, answer: { answerId }, analysis: '', suggestion: '' }
  setAnalyze(own)
  return own
}
beforeEach(() => {
  vi.useFakeTimers()
  ask.mockReset()
})
afterEach(() => {
  clearAnalyze()
  vi.useRealTimers()
})
const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)

test('one request asks for all that wait; a failed one is one of seven, then the member may ask again', async () => {
  const [first, second] = [watcher('1'), watcher('2', NOT_EXIST)]
  ask.mockRejectedValueOnce(new Error('lost')).mockResolvedValue([{ id: '2', code: '3', analysis: 'good' }])
  getAllAnalyze()
  // While one is on its way no second chain begins.
  getAllAnalyze()
  await wait(10)
  expect(second).toMatchObject({ status: SUCCESS, analysis: 'good' })
  // Requests go out at 0, 10 and so on up to 60 seconds; at 70 the passes are used up and the
  // first watcher falls back.
  await wait(120)
  expect(ask.mock.calls.map(([ids]) => ids)).toEqual(['1,2', '1,2', '1', '1', '1', '1', '1'])
  expect(first.status).toBe(NOT_EXIST)
})

test('an answer that comes after the page was left starts nothing', async () => {
  let answer = (_: never[]) => {}
  ask.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  watcher('1')
  getAllAnalyze()
  clearAnalyze()
  // Resolves after the chain was dropped, so no timer may follow.
  answer([])
  await wait(60)
  getAllAnalyze()
  expect(ask).toHaveBeenCalledTimes(1)
})

test('a message that begins to speak silences the last one', () => {
  const pause = vi.fn()
  stopPlayInstance()
  setPlayInstance({ pause })
  stopPlayInstance()
  stopPlayInstance()
  expect(pause).toHaveBeenCalledTimes(1)
})
