/*
 * Turns the screens once round: two rows hold four cards, so five need ceil(5 / 4) = 2 screens.
 */
import { expect, test } from 'vitest'
import { screenOf } from './screens'

test('five cards in two rows stand on two screens, and the first follows the last', () => {
  const first = screenOf([1, 2, 3, 4, 5], 1, 2)
  const second = screenOf([1, 2, 3, 4, 5], first.next, 2)
  expect([first.cards, second.cards, second.next]).toEqual([[1, 2, 3, 4], [5], 1])
})
