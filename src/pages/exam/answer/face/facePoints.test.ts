/*
 * Table of spreads: 10 questions with 3 checks step by 10/3, rounded up to 0, 4, 7.
 */
import { expect, test } from 'vitest'
import { getSubjectIndexs } from './facePoints'

test.for([
  [10, 3, [0, 4, 7]],
  [4, 4, [0, 1, 2, 3]],
  [2, 5, [0, 1, 2]],
  [0, 3, []],
  [10, 0, []],
] as const)('%i questions with %i checks', ([questions, checks, points]) => {
  expect(getSubjectIndexs(questions, checks)).toEqual(points)
})
