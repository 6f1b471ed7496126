/*
 * Checks the rules of practice that need no page: how durations read, what an entry shows, why a
 * task can't be started, when further questions are asked for and how a question's time runs.
 * Tables of cases cover the plain functions, and the last two tests drive timers through wait. The
 * clock is faked around each test, so minutes pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { addTexts } from '@/common/i18n/i18n'
import { durationText } from './kit/duration'
import { backgroundOf, detailOf } from './kit/detail'
import { entriesOf } from './review/entries'
import { findFurther } from './run/further'
import { useTimeLimit } from './run/useTimeLimit'
import * as api from './sparring.api'
import type { SparringTaskInfo } from './sparring.types'
import { hindranceOf } from './task/useStart'
import en from './texts/en.json'
import zh_cn from './texts/zh_cn.json'

addTexts({ zh_cn, en })
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

test.each([
  [0, '-'],
  [59, '59秒'],
  [60, '1分0秒'],
  [3725, '62分5秒'],
])('%i seconds', (seconds, text) => expect(durationText(seconds, '-')).toBe(text))

const task = (more: Partial<SparringTaskInfo>): SparringTaskInfo => ({ name: '', taskType: 2, ...more })
/**
 * The question's duration is in milliseconds and is rounded down: 5999 comes out as 5 seconds.
 */
const record = { id: 'a', question: { id: 'q', content: '', duration: 5999 }, answer: 'yes', humanAnswer: 'so' }

test.each([
  ['exams keep their comments', { taskType: 1 }, false, undefined],
  ['until the results are out', { taskType: 1, status: 6 }, true, undefined],
  ['practice shows them, and the line between', { taskType: 2, enableLink: 1 }, true, 'so'],
  ['unless the task says no', { taskType: 2, needAnswer: 0 }, false, undefined],
] as const)('%s', (_, more, visibleAnalysis, linkLanguage) => {
  const [entry] = entriesOf([record], detailOf('1', task(more)))
  expect(entry).toMatchObject({ question: { duration: 5 }, answer: { answerId: 'a', visibleAnalysis }, isPast: true })
  expect(entry!.linkLanguage).toBe(linkLanguage)
})

test.each([
  [{ fileType: 1 }, 1, false],
  [{ fileType: 3 }, 3, true],
  [{ fileType: 7 }, 1, true],
])('background of %o', (more, scene, isDark) => expect(backgroundOf(more)).toEqual({ picture: '', scene, isDark }))

// The present is 10 in each case. The last one is both too late and used up, yet isOpen lets it
// through.
test.each([
  [{}, ''],
  [{ startTime: 11 }, 'mrl.practice.tooEarly'],
  [{ endTime: 9 }, 'mrl.practice.tooLate'],
  [{ endTime: 11, remainCount: 0 }, 'mrl.practice.noneLeft'],
  [{ endTime: 9, remainCount: 0, isOpen: true }, ''],
])('%o can be practised, or why not', (more, reason) => expect(hindranceOf(task(more), 10)).toBe(reason))

test('further questions are asked for three times, ten seconds apart', async () => {
  const ask = vi.spyOn(api, 'getQuestionProbeNext').mockResolvedValue({ code: 2, questionSeq: '' })
  const found = findFurther('r', ['0', '1'], () => false)
  // The tries fall at 2.5, 12.5 and 22.5 seconds. After the third comes one more pause of ten, so
  // the empty result is there at 32.5.
  await wait(33)
  expect(await found).toEqual([])
  expect(ask.mock.calls).toEqual(Array(3).fill([{ id: 'r', seq: '0,1' }]))
  ask.mockResolvedValue({ code: 3, questionSeq: '2,3' })
  const more = findFurther('r', ['0', '1'], () => false)
  // Questions in the first reply end the search at 2.5 seconds, without another pause.
  await wait(3)
  expect(await more).toEqual(['2', '3'])
})

test('the time for a question stands still while an answer is on its way, and ends once', async () => {
  const over = vi.fn()
  const { remainTime, startLimitTime, hold } = effectScope().run(() => useTimeLimit(over))!
  startLimitTime(10)
  await wait(4)
  hold(true)
  await wait(60)
  // Ten less the four that ran; the sixty on hold cost nothing.
  expect(remainTime.value).toBe(6)
  hold(false)
  // Five of the remaining six: one second is still left.
  await wait(5)
  expect(over).not.toHaveBeenCalled()
  // Far beyond the end, to show that a clock that has run out doesn't call again.
  await wait(20)
  expect(over).toHaveBeenCalledTimes(1)
})
