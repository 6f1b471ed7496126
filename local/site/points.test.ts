/*
 * Runs the points book against a small in-memory state with two members, "a" and "b". The bookings
 * build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { bookPoints, EARNED, levelOf, pointsEntries, pointsOf } from './points'
import type { GuestCall } from './types'

test('one account: a key counts once, nobody goes below zero or loses a title by spending, members stay apart', () => {
  const kept = new Map<string, unknown>()
  const call = {
    state: (name: string, make: (company: object) => unknown) =>
      kept.get(name) ?? kept.set(name, make({ members: [{ id: 'a' }, { id: 'b' }] })).get(name),
  } as unknown as Pick<GuestCall, 'state'>
  const spend = (key: string, score: number) => bookPoints(call, 'a', { key, score, reason: ['买', 'Bought'] })

  const title = levelOf(call, 'a')
  expect(title.gradeScore).toBeGreaterThan(10)
  // Starting from 2860, this leaves exactly 10. The repeat below returns false and takes nothing.
  expect(spend('order 1', -EARNED + 10)).toBe(true)
  expect(spend('order 1', -EARNED + 10)).toBe(false)
  // 10 - 11 would fall below zero, so this throws and leaves no entry; "order 2" is missing from
  // the list below.
  expect(() => spend('order 2', -11)).toThrow()
  expect(pointsOf(call, 'a')).toBe(10)
  expect(levelOf(call, 'a')).toEqual(title)
  expect(spend('order 3', -10)).toBe(true)
  expect(
    pointsEntries(call, 'a')
      .map(({ key }) => key)
      .slice(0, 2),
  ).toEqual(['order 3', 'order 1'])
  expect(pointsOf(call, 'b')).toBeGreaterThan(10)
})
