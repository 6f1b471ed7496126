/*
 * Checks which level stands for a medal and how far the next one is, running the wall's lists
 * through `groupsOf` first, as both functions take a group.
 */
import { expect, test } from 'vitest'
import { groupsOf, highestOf, progressOf } from './medalGroups'
import type { Medal } from './medalTexts'

/**
 * Level 2 asks for 20, so a count of 15 makes 75 percent.
 */
const level = (level: number, status: number, totalTriggerCount?: number, condition = 1): Medal => ({
  id: 'a',
  level,
  status,
  condition,
  levelQuantity: level * 10,
  totalTriggerCount,
})
test.each([
  ['nothing reached yet', [level(1, 0, 4), level(2, 0, 4)], 1, 40],
  ['the first level reached', [level(1, 1, 10), level(2, 0, 15)], 1, 75],
  ['the count towards the next is missing', [level(1, 1), level(2, 0)], 1, 50],
  ['the top level reached', [level(1, 1), level(2, 1)], 2, undefined],
  ['given by hand', [level(1, 0, 4, 13)], 1, undefined],
])('the way to the next level: %s', (_, list, highest, progress) => {
  // The empty list has to be dropped.
  const [group] = groupsOf([list, []])
  expect([highestOf(group!).level, progressOf(group!)]).toEqual([highest, progress])
})
