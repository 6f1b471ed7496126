import { expect, test } from 'vitest'
import { isAiEnterShown, settle, showAiEnter, unpark } from './aiEnter'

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

test('the button stays hidden until the last page that hides it is left', async () => {
  const shown: boolean[] = []
  // A page opens; the next one opens before the first has gone.
  for (const visible of [true, false, false, true, true]) {
    await showAiEnter(visible)
    shown.push(isAiEnterShown.value)
  }
  expect(shown).toEqual([true, false, false, false, true])
})
