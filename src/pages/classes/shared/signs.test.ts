/*
 * Checks which actions a sign-in offers at a given time, and the order in which several are
 * listed.
 */
import { expect, test } from 'vitest'
import { inOrder, signState } from './signs'

/**
 * Open from 100 to 200, so 50, 150 and 250 fall before, within and after it.
 */
const sign = { id: '1', name: '', startTime: 100, endTime: 200 }
test.each([
  ['to come', {}, 50, ['ask']],
  ['open', {}, 150, ['ask', 'scan']],
  ['missed', {}, 250, []],
  ['signed', { signState: 1 }, 150, []],
  ['late, after a refusal', { signState: 2, leaveStatus: 3 }, 150, []],
  ['asked for leave', { leaveStatus: 1 }, 150, ['scan']],
  ['on leave without a request', { signState: 3 }, 150, ['scan']],
  ['refused, and over', { leaveStatus: 3 }, 250, ['ask']],
])('a sign-in %s', (_name, own, now, offered) => {
  const { canAsk, canScan } = signState({ ...sign, ...own }, now)
  expect([canAsk && 'ask', canScan && 'scan'].filter(Boolean)).toEqual(offered)
})

test('what is over comes first, then what is open', () => {
  const all = [
    [300, 400],
    [100, 200],
    [240, 260],
    [100, 150],
  ].map(([startTime, endTime], n) => ({ id: String(n), name: '', startTime: startTime!, endTime: endTime! }))
  // Entries 3 and 1 both start at 100, so the earlier end, 150, decides; 2 is open and 0 starts at
  // 300.
  expect(inOrder(all, 250).map(({ id }) => id)).toEqual(['3', '1', '2', '0'])
})
