/*
 * Checks the pure helpers of the schedule: the text and weight of a live's button, and the start
 * of a day.
 */
import { expect, test } from 'vitest'
import { actionName, getZeroTimestamp, isLight } from './schedule'

// The first three rows differ only in lecturer and subStatus, so they pin who may subscribe. The
// fourth shows that a subStatus of 1 counts for nothing when the liveType is not 1.
test.each([
  ['lecturer before the start', { status: 1, liveType: 1, lecturer: true }, 'mrl.204749', false],
  ['member who may subscribe', { status: 1, liveType: 1, subStatus: 0 }, 'mrl.204748', false],
  ['subscribed member', { status: 1, liveType: 1, subStatus: 1 }, 'mrl.204746', true],
  ['live without subscription', { status: 1, liveType: 2, subStatus: 1 }, 'mrl.204747', false],
  ['running', { status: 2, liveType: 1, subStatus: 1 }, 'mrl.204747', false],
  ['ended, whoever held it', { status: 3, liveType: 1, lecturer: true }, 'mrl.105050', true],
])('the button of a live: %s', (_, live, text, light) => {
  expect([actionName(live), isLight(live)]).toEqual([text, light])
})

test('a day begins at its first moment, whatever the clock says', () => {
  expect(getZeroTimestamp(new Date(2024, 4, 1, 23, 59, 59, 999))).toBe(new Date(2024, 4, 1).getTime())
})
