/*
 * Checks with explicit clock values how long a stored pause still lasts, and that the mark of the
 * small window is put into an address once.
 */
import { expect, test } from 'vitest'
import { withAppFrom } from '../visit/entrance'
import { getRestTime, setRestTime } from './outsideRest'

test('the pause between two looks at outside progress outlives the page', () => {
  setRestTime('7', 59, 0)
  // After 20 seconds 59 - 20 leaves 39; after 70 the result is below zero and is raised to 0.
  expect([getRestTime('7', 20_000), getRestTime('7', 70_000)]).toEqual([39, 0])
  expect(getRestTime('8', 20_000)).toBe(0)
  // Asking for course 8 removed the entry, so course 7 has lost its 39 seconds.
  expect(getRestTime('7', 20_000)).toBe(0)
})

test('the way back from the small window stays an address', () =>
  expect(['/c/5', '/c/5?a=1', '/c/5?appFrom=pip'].map(withAppFrom)).toEqual([
    '/c/5?appFrom=pip',
    '/c/5?a=1&appFrom=pip',
    '/c/5?appFrom=pip',
  ]))
