/*
 * Checks how answers are judged and counted, how points are capped, and how an attempt is kept on
 * the phone, handed in and guarded against late papers. The later tests share one kept record and
 * the current member, so two of them begin by clearing the practice.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import * as cipher from '@/common/platform/cipher'
import { root } from '@/common/root'
import { type Answered, confirmed, countSheet, getMemberRule } from './paper'
import * as service from './postPractice.api'
import { clearPractice, keepRecord, keepResult, openRecord, readRecord, secondsLeft } from './practiceCache'
import { usePostPaper } from './usePostPaper'

// The options below carry a plain "1" or "0", so deciphering must hand the text back unchanged.
vi.spyOn(cipher, 'decrypt').mockImplementation((text) => String(text))
/**
 * `right` lists the names of the right options in one string: "AC" marks A and C, and B stays
 * wrong.
 */
const question = (type: number, right: string, chosen: string[]): Answered => ({
  id: 'q',
  questionId: 'o',
  type,
  content: '',
  questionAttrCopies: ['A', 'B', 'C'].map((name) => ({
    id: name,
    name,
    value: name,
    isRightAes: right.includes(name) ? '1' : '0',
  })),
  chosen,
})

test.each([
  [1, 'B', ['B'], true],
  [1, 'B', ['A'], false],
  [1, 'B', [], false],
  [2, 'AC', ['C', 'A'], true],
  [2, 'AC', ['A'], false],
  [2, 'AC', ['A', 'B', 'C'], false],
])('type %i with %s right: %j is right: %s, and counts once', (type, right, chosen, isCorrect) => {
  const judged = confirmed(question(type, right, chosen))
  expect([judged.isCorrect, judged.isFavorite]).toEqual([isCorrect, !isCorrect])
  // The second question was never confirmed, so it counts as unanswered, not as wrong.
  expect(countSheet([judged, question(1, 'A', [])])).toEqual({
    correctNum: Number(isCorrect),
    wrongNum: Number(!isCorrect),
    unAnswerNum: 1,
  })
})

// Three answers at 2 make 6. With 7 of 10 already won only 3 fit, with 12 none; a most of 0 means
// no limit, so 6 stay. The rows with 0.1 check the rounding to two decimals.
test.each([
  [{ jf: 2, jfM: 10 }, 7, 3],
  [{ jf: 2, jfM: 10 }, 12, 0],
  [{ jf: 2, jfM: 0 }, 12, 6],
  [{ jf: null }, 0, 0],
  [{ jf: 0.1 }, 0, 0.3],
  [{ jf: 0.1, jfM: 10 }, 9.9, 0.1],
])('three right answers by %j after %i bring %i points', (rule, periodIntegral, integral) => {
  const result = getMemberRule(
    { time: 1, practiceEndTime: 2, rule: { jy: null, num: null, ...rule }, ruleRecord: { periodIntegral } },
    3,
  )
  expect(result.integral).toBe(integral)
})

test('only the member who answered goes on with an attempt, in its own kind, until it is handed in', () => {
  // The seconds left depend on the clock, so the test moves it by hand.
  vi.useFakeTimers()
  const as = (id: string) => void (root.global.currentUser = { id } as typeof root.global.currentUser)
  as('m')
  keepRecord({
    id: 'r',
    practiceId: 'p',
    practiceName: '',
    practiceType: 1,
    questionTime: 60,
    cacheTime: 45,
    curIdx: 0,
    paper: { questionNum: 1, questionCopies: [question(1, 'A', [])] },
  })
  vi.advanceTimersByTime(30_000)
  // 45 seconds were kept and 30 have passed, which leaves 15.
  expect(secondsLeft(openRecord('p', 1)!)).toBe(15)
  vi.advanceTimersByTime(30_000)
  // After 60 seconds the rest would be -15; it must stop at 0.
  expect(secondsLeft(openRecord('p', 1)!)).toBe(0)
  expect([openRecord('p', 2), openRecord('other', 1)]).toEqual([undefined, undefined])
  as('next')
  expect(openRecord('p', 1)).toBeUndefined()
  as('m')
  // A kept result closes the attempt, even for the member who owns it.
  keepResult({ time: 1, practiceEndTime: 1, integral: 0, experience: 0, jf: null, jy: null, num: null })
  expect(openRecord('p', 1)).toBeUndefined()
  vi.useRealTimers()
})

/**
 * The scope stands in for a page: stopping it runs what the composable cleans up on leaving.
 */
const open = (practiceId: string) => {
  const scope = effectScope()
  return { ...scope.run(() => usePostPaper({ practiceId, practiceType: 2 }))!, leave: () => scope.stop() }
}
test('answers that wait on the phone are handed in before another practice takes their place', async () => {
  clearPractice()
  const own = {
    practiceName: '',
    questionTime: 60,
    paper: { questionNum: 1, questionCopies: [question(1, 'A', ['A'])] },
  }
  keepRecord({ ...own, id: 'r', practiceId: 'p', practiceType: 2, curIdx: 0 })
  vi.spyOn(service, 'getExamPaperApi').mockResolvedValue({ ...own, id: 'next', practiceId: 'other' })
  const submit = vi.spyOn(service, 'getSubmitPaperApi').mockRejectedValue({ status: 0 })
  const { load, record } = open('other')
  // The hand-in of the old attempt fails, so the load fails with it and the waiting answers stay
  // kept.
  await expect(load()).rejects.toEqual({ status: 0 })
  expect(readRecord()?.id).toBe('r')
  submit.mockResolvedValue({} as service.PostSubmitResult)
  await load()
  // Once the hand-in succeeds, it has carried the old ids, the new paper is open and nothing is
  // left on the phone.
  expect([submit.mock.lastCall![0], record.value?.id, readRecord()]).toEqual([
    expect.objectContaining({ recordId: 'r', practiceId: 'p', type: 1 }),
    'next',
    undefined,
  ])
})

test('a paper that comes late, asked for twice or by a page that was left, takes no answer back', async () => {
  clearPractice()
  // Holds one resolver for each request, so the test decides when and in which order the papers
  // arrive.
  const come: (() => void)[] = []
  vi.spyOn(service, 'getExamPaperApi').mockImplementation(({ practiceId }) => {
    const paper = { questionNum: 1, questionCopies: [question(1, 'A', [])] }
    const found = { id: practiceId, practiceId, practiceName: '', questionTime: 60, paper }
    return new Promise((resolve) => come.push(() => resolve(found)))
  })
  const [left, own] = [open('1'), open('2')]
  const tries = [left.load(), own.load(), own.load()]
  left.leave()
  // Index 1 is the first request of the page that stays; index 0 belongs to the one that was left.
  come[1]!()
  await tries[1]
  own.current.value!.chosen = ['A']
  own.keep(50)
  // Now the other papers arrive too; resolving the first one again has no effect.
  come.forEach((answer) => answer())
  // Only the load that was answered first on the open page gives its 60 seconds; the others end
  // with nothing and leave the chosen A alone.
  expect(await Promise.all(tries)).toEqual([undefined, 60, undefined])
  expect([own.current.value!.chosen, readRecord()?.practiceId]).toEqual([['A'], '2'])
})
