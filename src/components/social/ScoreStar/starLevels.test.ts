import { expect, test } from 'vitest'
import { fillLevels, raiseToStep, ratingAt } from './starLevels'

test.each([
  // star, percent inside it, step, right to left → rating
  [3, 0, 1, false, 2],
  [3, 1, 1, false, 3],
  [3, 30, 0.5, false, 2.5],
  [3, 30, 0.5, true, 3],
  [5, 100, 1, false, 5],
  [3, 10, 0.1, false, 2.1],
])('star %i at %i %% with step %f, rtl %s, gives %f', (id, position, step, isRtl, rating) => {
  expect(raiseToStep(ratingAt({ id, position }, isRtl, 5), step, 5)).toBe(rating)
})

test.each([
  [3.5, 1, [100, 100, 100, 100, 0]],
  [2.3, 0.1, [100, 100, 30, 0, 0]],
  [9, 1, [100, 100, 100, 100, 100]],
  [0, 1, [0, 0, 0, 0, 0]],
])('%f by steps of %f fills %j', (rating, step, levels) => {
  expect(fillLevels(raiseToStep(rating, step, 5), 5)).toEqual(levels)
})
