/*
 * Checks how answers are judged and put into words, and how the judgement of an essay is waited
 * for. The table sends each question through `readQuestion` first, as the page gets it, and then
 * compares verdict and texts. The tests of `useJudgement` run on fake timers and look at what it
 * writes onto the question.
 */
import { effectScope, reactive } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { CoachAnswerRecord, CoachQuestion } from '../coach.types'
import { useJudgement } from './useJudgement'
import { calcIsCorrect, getMyAnswer, getStandardAnswer, readQuestion } from './verdict'

/**
 * The keys are out of order on purpose: only after `readQuestion` has sorted them does key 2 stand
 * third and read as C. Type 0 marks a right option.
 */
const options = (right: number[]) =>
  [2, 0, 1, 3].map((name) => ({ name, value: `v${name}`, type: right.includes(name) ? 0 : 1 }))
// Each row holds a title, the question as sent, the verdict (1 right, 0 wrong, 2 in judgement),
// the standard answer and the member's own.
test.each<[string, Partial<CoachQuestion>, number, string, string]>([
  ['single, right', { type: 1, attrs: options([2]), answer: '2' }, 1, 'C', 'C'],
  ['single, no option is right', { type: 1, attrs: options([]), answer: '0' }, 0, '', 'A'],
  ['multiple, as a text in any order', { type: 2, attrs: options([1, 3]), answer: '3,1' }, 1, 'B,D', 'B,D'],
  ['multiple, one too many', { type: 2, attrs: options([1, 3]), answer: ['0', '1', '3'] }, 0, 'B,D', 'A,B,D'],
  ['multiple, one left out', { type: 2, attrs: options([1, 3]), answer: ['1'] }, 0, 'B,D', 'B'],
  ['false is right', { type: 3, attrs: [{ name: '0', value: '' }], answer: '0' }, 1, 'mrl.105111', 'mrl.105111'],
  ['true is right', { type: 3, attrs: [{ name: 1, value: '' }], answer: '0' }, 0, 'mrl.203019', 'mrl.105111'],
  [
    'true is right, told by the first of both',
    {
      type: 3,
      attrs: [
        { name: 1, value: '' },
        { name: 0, value: '' },
      ],
      answer: '1',
    },
    1,
    'mrl.203019',
    'mrl.203019',
  ],
  ['an essay', { type: 5, attrs: [{ name: 0, value: '对角' }], answer: '先中间' }, 2, '对角', '先中间'],
])('%s', (_, sent, verdict, standard, own) => {
  const question = readQuestion({ id: '1', content: '', ...sent } as CoachQuestion)
  expect([calcIsCorrect(question), getStandardAnswer(question), getMyAnswer(question)]).toEqual([
    verdict,
    standard,
    own,
  ])
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `isRight: 2` is what sets the asking off; with another verdict `useJudgement` returns at once.
 */
const essay = () => reactive({ id: '1', type: 5, isRight: 2 }) as CoachQuestion
test('a judgement is asked for until it is there; from the wrong ones it stays wrong', async () => {
  const ask = vi.fn<() => Promise<CoachAnswerRecord>>()
  ask.mockResolvedValueOnce({ aiStatus: 1 }).mockResolvedValue({ aiStatus: 0, isRight: 1, aiParsingText: '说得对' })
  const question = essay()
  const onDone = vi.fn()
  effectScope().run(() => useJudgement(question, ask, { preview: true, onDone }))
  // One millisecond short of the pause, so the second request is still to come.
  await vi.advanceTimersByTimeAsync(29_999)
  expect([ask.mock.calls.length, question.aiLoading, onDone.mock.calls.length]).toEqual([1, true, 0])
  // This takes the clock to 89,999 ms. A third request would have been due at 60,000, so two calls
  // show that the asking has ended.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(question).toMatchObject({ isRight: 0, aiLoading: false, aiParsingText: '说得对' })
  expect([ask.mock.calls.length, onDone.mock.calls.length]).toEqual([2, 1])
})

test('an answer that comes after the question was left starts no further round; a failure says so', async () => {
  let answer!: (record: CoachAnswerRecord) => void
  const ask = vi.fn(() => new Promise<CoachAnswerRecord>((resolve) => (answer = resolve)))
  const question = essay()
  const scope = effectScope()
  scope.run(() => useJudgement(question, ask, { onDone: vi.fn() }))
  // The first request is already under way here, so clearing the timer alone couldn't keep its
  // answer out.
  scope.stop()
  answer({ aiStatus: 1 })
  await vi.advanceTimersByTimeAsync(120_000)
  expect([ask.mock.calls.length, question.isRight, question.aiLoading]).toEqual([1, 2, false])

  effectScope().run(() => useJudgement(question, () => Promise.reject({ status: 500 }), { onDone: vi.fn() }))
  await vi.advanceTimersByTimeAsync(0)
  expect(question).toMatchObject({ isRight: 2, aiLoading: false, aiParsingText: 'mrl.285911961777082368' })
})
