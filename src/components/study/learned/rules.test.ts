/*
 * Checks three pure rules with tables of cases: how watched stretches are cut at a face check, how
 * often the progress bar is redrawn, and when a notice about a study limit appears. No stores or
 * requests are set up, and the time is passed in.
 */
import { expect, test } from 'vitest'
import type { WatchedStretch } from '@/contracts/players'
import { limitTip } from './commitAnswers'
import { beforeFaceCheck, redrawStep } from './watchedStretches'

const check = (gatherHour: number, status?: boolean) => ({ gatherHour, status })
test.each<[string, WatchedStretch[], number, ReturnType<typeof check>[], WatchedStretch[], number]>([
  ['cuts what runs into the check', [[0, 700]], 650, [check(600)], [[0, 599]], 599],
  [
    'leaves earlier stretches whole',
    [
      [0, 100],
      [300, 45],
    ],
    340,
    [check(600)],
    [
      [0, 100],
      [300, 45],
    ],
    340,
  ],
  [
    'drops what begins after it',
    [
      [10, 20],
      [600, 30],
      [700, 5],
    ],
    600,
    [check(600)],
    [[10, 20]],
    599,
  ],
  ['counts from the first check that is open', [[0, 700]], 650, [check(300, true), check(500)], [[0, 499]], 499],
  ['changes nothing once all are passed', [[0, 700]], 650, [check(600, true)], [[0, 700]], 650],
  ['leaves one second before a check at 1', [[0, 700]], 650, [check(1)], [[0, 0]], 0],
  ['knows no check at 0', [[0, 700]], 650, [check(0)], [[0, 700]], 650],
])('a face check %s', (_, stretches, place, checks, told, at) => {
  // A stretch is a start and a length. With an open check at 600, [0, 700] becomes [0, 599] and
  // the place moves from 650 to 599, one second before the check.
  expect(beforeFaceCheck(stretches, place, checks)).toEqual({ stretches: told, place: at })
})

test('the bar is drawn less often the longer the medium is', () => {
  // The pairs sit on both sides of each bound: 60, 600 and 1200 still belong to the shorter media.
  expect([60, 61, 600, 601, 1200, 1201].map(redrawStep)).toEqual([1, 2, 2, 4, 4, 5])
})

/**
 * Months count from 0, so this is noon on 6 May, local time.
 */
const NOON = new Date(2024, 4, 6, 12).getTime()
const DAY = 86_400_000
// Limit 4 stays away when it was seen six hours ago, but not when that was a full day ago.
test.each([
  [1, {}, 'errorTips1'],
  [3, {}, 'errorTips1'],
  [3, { mcr: 1 }, undefined],
  [2, {}, 'errorTips2'],
  [4, { m: NOON - DAY / 4 }, undefined],
  [4, { m: NOON - DAY }, 'errorTips2'],
  [5, {}, undefined],
  [undefined, {}, undefined],
])('limit %s, with %o seen, shows %s', (courseTimeOverflowType, seen, text) => {
  const tip = limitTip({ courseTimeOverflowType, courseId: 'c', resourceId: 'r' }, 'm', seen, NOON)
  expect(tip?.text).toBe(text)
  // What it remembers keeps it away the next time.
  if (tip)
    expect(
      limitTip({ courseTimeOverflowType, courseId: 'c', resourceId: 'r' }, 'm', { ...seen, ...tip.marks }, NOON),
    ).toBeUndefined()
})
