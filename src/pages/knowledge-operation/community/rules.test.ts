/*
 * Holds three small rules to fixed tables of cases: who may manage whom, where the own rank
 * appears, and when works exceed their limit.
 */
import { expect, test } from 'vitest'
import { isTooMany } from '../shared/tasks/allowance'
import { memberRights } from './memberRights'
import { ranking } from './ranking'

// Equal roles give no rights. Role 1 may remove role 0 but appoint nobody.
test.each([
  [2, 0, true, true],
  [2, 1, true, true],
  [2, 2, false, false],
  [1, 0, false, true],
  [1, 1, false, false],
  [0, 0, false, false],
] as const)('role %i may do to role %i: administrator %o, remove %o', (own, theirs, setAdmin, remove) => {
  expect(memberRights(own, theirs)).toEqual({ setAdmin, remove })
})

test('by activity the own place stands apart, and only there from the eleventh on', () => {
  // Without a rank the key is left out altogether, and ranking then keeps the entry as rank 0.
  const entry = (id: string, currentUserRank?: number) => ({
    ...{ id, fullName: id, contentViewNum: 1, activeScore: 1 },
    ...(currentUserRank && { currentUserRank }),
  })
  const idsOf = ({ rows, own }: ReturnType<typeof ranking>) => [rows.map(({ id }) => id).join(''), own?.id]
  // Rank 15 lies beyond the ten listed, so b leaves the rows and remains as own.
  const far = [entry('a'), entry('b', 15)]
  expect(idsOf(ranking(far, 2, true))).toEqual(['a', 'b'])
  expect(idsOf(ranking([entry('a'), entry('b', 4)], 2, true))).toEqual(['ab', 'b'])
  expect(idsOf(ranking(far, 1, true))).toEqual(['ab', undefined])
})

test('works are limited only where the service says so', () => {
  const allowance = { uploadedNum: 2, worksMaxNum: 3 }
  // 2 + 1 just reaches the maximum of 3 and passes; 2 + 2 exceeds it.
  expect([isTooMany(allowance, 1), isTooMany(allowance, 2), isTooMany({}, 50)]).toEqual([false, true, false])
})
