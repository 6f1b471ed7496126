/*
 * Checks the conversion between seconds marked as watched and stretches of start and span, in both
 * directions. Also covers the fallback for sections without stretches and the cut before a face
 * check.
 */
import { expect, test } from 'vitest'
import { learnedIntervals, resetCanvasArray, startStretches, stretchesBefore } from './watched'

type Stretch = [number, number]
/**
 * Both ends are included; seconds outside the runs stay holes, which read as not watched.
 */
const played = (...runs: Stretch[]) => {
  const watched: number[] = []
  for (const [from, to] of runs) for (let second = from; second <= to; second++) watched[second] = 1
  return watched
}

// The limit of 5 works twice: 10 and 15 join into a span of 5, while 10 and 16 split into two
// spans of 0, both dropped.
test.each<[string, Stretch[], Stretch[]]>([
  ['nothing', [], []],
  ['too short a run', [[0, 4]], []],
  ['just long enough', [[0, 5]], [[0, 5]]],
  [
    'two seconds that join',
    [
      [10, 10],
      [15, 15],
    ],
    [[10, 5]],
  ],
  [
    'two seconds too far apart',
    [
      [10, 10],
      [16, 16],
    ],
    [],
  ],
  [
    'runs more than five seconds apart',
    [
      [0, 100],
      [106, 200],
    ],
    [
      [0, 100],
      [106, 94],
    ],
  ],
  [
    'runs five seconds apart',
    [
      [0, 100],
      [105, 200],
    ],
    [[0, 200]],
  ],
  [
    'single seconds at the edges',
    [
      [0, 0],
      [20, 30],
      [60, 60],
    ],
    [[20, 10]],
  ],
])('stretches of %s', (_, runs, stretches) => {
  expect(learnedIntervals(played(...runs))).toEqual(stretches)
})

test('a watched array is made of stretches and gives them back', () => {
  const stretches: Stretch[] = [
    [0, 100],
    [120, 45],
  ]
  expect(learnedIntervals(resetCanvasArray(200, stretches))).toEqual(stretches)
  // A span of 5 from second 8 covers 8 to 13, so the array grows from 10 to 14 entries.
  const longer = resetCanvasArray(10, [[8, 5]])
  expect(longer).toEqual([...Array(8).fill(0), 1, 1, 1, 1, 1, 1])
  expect(resetCanvasArray(0, [])).toEqual([])
})

// Without stretches, the time studied counts from 0, capped at the length: 90 of 60 gives 60.
test.each([
  [{ studyTotalTime: 90, totalTime: 60 }, '[[0, 60]]'],
  [{ completedLocation: '[]', studyTotalTime: 30, totalTime: 60 }, '[[0, 30]]'],
  [{ totalTime: 60 }, '[[0, 0]]'],
  [{ completedLocation: '[[5,20]]', studyTotalTime: 90, totalTime: 60 }, '[[5,20]]'],
])('stretches of the section %j begin as %s', (section, text) => expect(startStretches(section)).toBe(text))

// Second 600 itself is excluded: from 590 a span of 20 shrinks to 9, ending at 599, and a stretch
// starting at 600 disappears.
test.each<[Stretch[], Stretch[]]>([
  [[[300, 45]], [[300, 45]]],
  [[[0, 700]], [[0, 599]]],
  [
    [
      [0, 100],
      [590, 20],
      [600, 50],
    ],
    [
      [0, 100],
      [590, 9],
    ],
  ],
])('before a face check at 600, %j may be reported as %j', (stretches, reported) =>
  expect(stretchesBefore(600, stretches)).toEqual(reported),
)
