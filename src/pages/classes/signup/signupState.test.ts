/*
 * Pins down when signing up is open, and what is said and sold once the window has closed.
 */
import { expect, test } from 'vitest'
import { signupState } from './signupState'

/**
 * Hides the browser's window throughout this file. Registration runs from 100 up to, but not
 * including, 200.
 */
const window = { id: '1', className: '', registerStartTime: 100, registerEndTime: 200 }
// The columns are the class record, the member's state and the time; undefined stands for somebody
// who has no state in the class yet.
test.each([
  ['before', window, undefined, 99, false],
  ['from the first moment', window, undefined, 100, true],
  ['not at the end', window, undefined, 200, false],
  ['never without a window', { id: '1', className: '' }, undefined, 150, false],
  ['not twice', window, 2, 150, false],
  ['not while it is looked at', window, 1, 150, false],
  ['again after a refusal', window, 4, 150, true],
  ['not into a class that is over', { ...window, status: 7 }, undefined, 150, false],
  ['in an open window, whatever else is said', { ...window, registerTime: 160, serverTime: 150 }, undefined, 150, true],
])('signing up: %s', (_name, record, status, now, isOpen) =>
  expect(signupState(record, status, now).isOpen).toBe(isOpen),
)

// At 250 the window, which ended at 200, is closed, so only the two states make the difference:
// member state 2 may buy, unless the class has status 8.
test.each([
  ['who waits for the word reads of no closed window', 0, 1, { closed: '', isForSale: false }],
  ['whom a manager has let in buys after the window, too', 0, 2, { closed: '', isForSale: true }],
  ['but no class that is over', 8, 2, { closed: 'mrl.1065684', isForSale: false }],
])('after the window: %s', (_name, classStatus, status, expected) =>
  expect(signupState({ ...window, status: classStatus }, status, 250)).toMatchObject(expected),
)
