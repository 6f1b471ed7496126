/*
 * Table-driven checks of the pure rules in checks.ts, with no service or player behind them. A row
 * merges partial settings and counts into a base plan, then compares the points still open. The
 * last test feeds such results to `dueCheck` and `isPending`, to fix the order in which checks
 * come up.
 */
import { expect, test } from 'vitest'
import { calcVideoSuperviseTime, dueCheck, isPending } from './checks'
import type { SuperviseCheckPlan, SuperviseSettings } from './supervise.types'

const plan = (more: Partial<SuperviseCheckPlan> = {}): SuperviseCheckPlan => ({
  config: [10, 20, 30, 40, 50],
  codeTimes: 0,
  faceTimes: 0,
  hasFaceRecord: false,
  videoStartPoint: 15,
  ...more,
})

// With `triggerValue` 3 and one code passed, two are left and `slice(-2)` gives [40, 50]. The
// "every" rows cut from the front instead: two passed leave [30, 40, 50].
test.for<[string, Partial<SuperviseSettings>, Partial<SuperviseCheckPlan>, number[]]>([
  ['three codes, one passed', { videoOnHook: 1, triggerType: 0, triggerValue: 3 }, { codeTimes: 1 }, [40, 50]],
  ['three codes, all passed', { videoOnHook: 1, triggerType: 0, triggerValue: 3 }, { codeTimes: 3 }, []],
  ['every code, two passed', { videoOnHook: 1, triggerType: 1 }, { codeTimes: 2 }, [30, 40, 50]],
  [
    'faces: the one before the start is none of the plan',
    { videoOnHook: 2, videoStartFace: 1, triggerType: 2 },
    { faceTimes: 1 },
    [10, 20, 30, 40, 50],
  ],
  ['faces without one before the start', { videoOnHook: 2, videoStartFace: 0, triggerType: 2 }, { faceTimes: 4 }, [50]],
  ['no checks while it plays', { videoOnHook: 0, triggerType: 1 }, {}, []],
])('%s', ([, settings, counts, points]) => {
  expect(calcVideoSuperviseTime(settings, plan(counts)).points).toEqual(points)
})

test('one check at a time: the face before the start, then what is due, the recording last', () => {
  const settings = { videoOnHook: 1, videoStartFace: 1, videoPlayRecord: 1, triggerType: 1 }
  expect(dueCheck(calcVideoSuperviseTime(settings, plan()), 0)).toBe(2)
  const begun = calcVideoSuperviseTime(settings, plan({ faceTimes: 1 }))
  expect([0, 9, 10, 16].map((second) => dueCheck(begun, second))).toEqual([undefined, undefined, 1, 1])
  // The next code is due at 20, so at 16 the recording from 15 gets its turn.
  expect(dueCheck(calcVideoSuperviseTime(settings, plan({ faceTimes: 1, codeTimes: 1 })), 16)).toBe(3)
  // At second 0 it is as due as anywhere else.
  const early = calcVideoSuperviseTime({ videoPlayRecord: 1 }, plan({ videoStartPoint: 0 }))
  expect([isPending(early), dueCheck(early, 0)]).toEqual([true, 3])
  // Five codes use up all five points, and the stored recording removes the last reason to wait.
  expect(isPending(calcVideoSuperviseTime(settings, plan({ faceTimes: 1, codeTimes: 5, hasFaceRecord: true })))).toBe(
    false,
  )
})
