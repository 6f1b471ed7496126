/*
 * Checks where the button comes to rest on one phone-sized screen, with the kept places going
 * through the real storage.
 */
import { expect, test } from 'vitest'
import { settle, unpark } from './buttonPlace'
import { keepPlace, placeOn } from './keptPlace'

const screen = { width: 375, height: 812 }

// The button is 54 wide, 24 when parked: 351 is 375 - 24, 306 is 375 - 54 - 15, and 738 is 812 -
// 54 - 20.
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

test('on the home’s tabs it begins in the open, on other pages at the edge, and stays where the member has put it', () => {
  localStorage.clear()
  const begins = [placeOn('home', screen), placeOn('page', screen)]
  expect(begins.map(({ isParked }) => isParked)).toEqual([false, true])
  // Only the ground `page` is written, so the home still gets its start place.
  keepPlace('page', { left: 15, top: 400, isParked: false }, screen)
  expect([placeOn('home', screen), placeOn('page', screen)]).toEqual([
    begins[0],
    { left: 15, top: 400, isParked: false },
  ])
  // The place was kept at width 375; at 812 it no longer counts, and the button is parked again.
  expect(placeOn('page', { ...screen, width: 812 }).isParked).toBe(true)
})

test('a parked button comes back beside its edge', () =>
  expect(unpark({ left: 351, top: 300, isParked: true }, screen).left).toBe(306))
