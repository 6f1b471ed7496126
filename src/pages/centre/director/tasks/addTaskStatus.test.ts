/*
 * Checks what `addTaskStatus` adds to a task: whether it can be reminded of, and how an exam's
 * marks are shown. `task` builds the smallest input, and `more` adds or overrides fields.
 */
import { beforeAll, expect, test } from 'vitest'
import { mergeLocaleMessage } from '@/common/i18n/i18n'
import { addTaskStatus } from './addTaskStatus'

// The text is registered first, because the tests expect the translated word and not its key.
beforeAll(() => mergeLocaleMessage('zh_cn', { 'mrl.no': '无' }))
const task = (businessType: number, taskStatus: number, finishStatus: number, more = {}) =>
  addTaskStatus({ businessId: 'a', businessType, taskStatus, finishStatus, ...more })
const HOUR = 3_600_000

// The same `finishStatus` reads differently by type: 2 ends a course but leaves a package open.
// Deadlines are set an hour away from now, so the result doesn't hang on the date.
test.each([
  ['a course that waits', task(1, 1, 0), true],
  ['a course whose deadline has passed', task(1, 1, 0, { endTime: Date.now() - HOUR }), false],
  ['a finished course', task(1, 1, 2), false],
  ['a package half done, in time', task(8, 1, 2, { endTime: Date.now() + HOUR }), true],
  ['a class that runs', task(5, 5, 2), true],
  ['a class that is over', task(5, 7, 0), false],
  ['an exam in progress', task(3, 5, 3), true],
  ['an exam that is closed', task(3, 6, 2), false],
  ['a survey without an answer', task(4, 3, 0), true],
  ['a live that was left early', task(12, 0, 4), true],
  ['a live that was watched', task(6, 1, 3), false],
  ['anything else', task(15, 1, 0), false],
])('%s: can be reminded of? %#', (_name, { buttonStatus }, canUrge) => expect(buttonStatus.showCXbutton).toBe(canUrge))

test('an exam shows its marks as far as they are known', () => {
  const exam = (finishStatus: number, credit?: number, topScore?: number) =>
    task(3, 5, finishStatus, {
      paperClass: { totalScore: 10_000 },
      passScore: 60,
      credit: 0,
      examRegist: credit === undefined ? null : { credit, topScore },
    }).scoreForFE
  // Marks and credits come in hundredths: 10000 gives "100", 250 gives "2.5" and 8950 gives
  // "89.5". `passScore` is passed on unchanged.
  expect(exam(6, 250, 8950)).toEqual({
    showScore: true,
    showGotScore: true,
    totalScore: '100',
    passScore: 60,
    credit: '无',
    gotCredit: '2.5',
    gotScore: '89.5',
  })
  expect(exam(3, 0, 0)).toMatchObject({ showGotScore: false, gotCredit: '-', gotScore: '0' })
  // A credit of 0 is shown for status 5 but was a dash for 3; without a registration it is a dash
  // too.
  expect([exam(5, 0).gotCredit, exam(5).gotCredit, exam(6).gotScore]).toEqual([0, '-', '-'])
  expect(task(3, 5, 3).buttonStatus.showDetailButton).toBe(false)
  expect(task(3, 5, 3).scoreForFE.totalScore).toBe('无')
  expect([task(1, 1, 1).labelStatus, task(1, 1, 0).labelStatus, task(1, 1, 1).scoreForFE]).toEqual([
    { showLastStudyTime: true },
    { showLastStudyTime: false },
    {},
  ])
})
