/*
 * Turns through 2, 4 and 12 numbers in threes; of the 12, the last three stay unseen, since three
 * rounds are the limit.
 */
import { expect, test } from 'vitest'
import { useRounds } from './useRounds'

test.each([
  [2, ['0 1', '0 1']],
  [4, ['0 1 2', '3', '0 1 2']],
  [12, ['0 1 2', '3 4 5', '6 7 8', '0 1 2']],
])('%i questions go round', (length, expected) => {
  const list = Array.from({ length }, (_, n) => n)
  const { shown, turn } = useRounds(() => list, 3, 3)
  const seen = expected.map(() => {
    const text = shown.value.join(' ')
    turn()
    return text
  })
  expect(seen).toEqual(expected)
})
