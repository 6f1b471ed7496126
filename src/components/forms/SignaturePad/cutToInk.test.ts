import { expect, test } from 'vitest'
import { inkOf } from './cutToInk'

// The left edge stops at 0 instead of 5 - 12; the top is floor(50.4) - 12 = 38, the bottom 60 + 12
// = 72.
test('a signature is cut to what is written, within the canvas; a blank one is none', () => {
  const canvas = { width: 300, height: 200 }
  expect(inkOf([], canvas)).toBeUndefined()
  expect(
    inkOf(
      [
        { x: 5, y: 50.4 },
        { x: 100, y: 60 },
      ],
      canvas,
    ),
  ).toEqual({ left: 0, top: 38, width: 112, height: 34 })
})
