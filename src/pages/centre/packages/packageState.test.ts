/*
 * Runs `packageState` over one package for each case: deadline reached, still running, withdrawn
 * and finished.
 */
import { expect, test } from 'vitest'
import { packageState } from './packageState'

test.each([
  [
    'the deadline is here',
    { remainDays: 0, taskStatus: 2 },
    { progress: 'closed', daysLeft: undefined, hasProgress: true },
  ],
  ['three days left', { remainDays: 3, taskStatus: 1 }, { progress: 'processing', daysLeft: 3, hasProgress: true }],
  [
    'withdrawn',
    { remainDays: 3, taskStatus: 1, pushStatus: 5 },
    { progress: 'retract', daysLeft: undefined, hasProgress: false, isWithdrawn: true },
  ],
  [
    'done',
    { remainDays: 3, taskStatus: 3 },
    { progress: 'processing', daysLeft: undefined, hasProgress: false, isFinished: true },
  ],
])('%s', (_name, item, shown) => {
  // `toMatchObject` compares the listed keys alone, so a row may leave out flags such as
  // `isWithdrawn`.
  expect(packageState(item)).toMatchObject(shown)
})
