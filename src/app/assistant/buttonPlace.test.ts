import { expect, test } from 'vitest'
import { settle, unpark } from './buttonPlace'

const screen = { width: 375, height: 812 }

test.each([
  [
    'half past the right edge it parks there',
    { left: 350, top: 300, isParked: false },
    { left: 351, top: 300, isParked: true },
  ],
  [
    'on the right half it snaps to the right',
    { left: 200, top: 300, isParked: false },
    { left: 306, top: 300, isParked: false },
  ],
  ['past the left edge it parks there', { left: -5, top: 300, isParked: false }, { left: 0, top: 300, isParked: true }],
  ['above the screen it comes back', { left: 40, top: -30, isParked: false }, { left: 15, top: 20, isParked: false }],
  ['below the screen too', { left: 40, top: 790, isParked: false }, { left: 15, top: 738, isParked: false }],
])('%s', (_, from, to) => expect(settle(from, screen)).toEqual(to))

test('a parked button comes back beside its edge', () =>
  expect(unpark({ left: 351, top: 300, isParked: true }, screen).left).toBe(306))
