/*
 * Checks the bounds: each player is 180 high, so a top of 500 ends at 680, beyond 667.
 */
import { expect, test } from 'vitest'
import { firstInView } from './feedPlayer'

test.each([
  [[149], -1],
  [[150], 0],
  [[100, 330, 520], 1],
  [[500], -1],
])('of players at %j the one seen whole below the tabs is %i', (tops, found) =>
  expect(
    firstInView(
      tops.map((top) => ({ top, height: 180 })),
      667,
    ),
  ).toBe(found),
)
