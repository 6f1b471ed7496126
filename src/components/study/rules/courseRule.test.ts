/*
 * Sets out as tables how much of a section must be completed and whether faster play is allowed,
 * depending on the course's rules and the section's own values.
 */
import { expect, test } from 'vitest'
import type { CourseRule, CourseSection } from '@/contracts/course'
import { playbackRatesSwitch, requiredCompletionRule } from './courseRule'

const rule = (processRule: CourseRule['processRule']): CourseRule => ({ processRule })
const video = (completedRule?: number): Pick<CourseSection, 'sectionType' | 'completedRule'> => ({
  sectionType: 6,
  completedRule,
})

// With `sectionRuleSwitch` 0 the course's value wins, 80 over 50; with 1 or no switch the
// section's own does. There, -1 falls back to the course and a missing value means 0. Type 1 takes
// `courseCompletionRule` instead, and type 9 gets no number at all.
test.each<[ReturnType<typeof video>, CourseRule['processRule'], number | undefined]>([
  [video(50), { sectionRuleSwitch: 0, videoCompletionRule: 80 }, 80],
  [video(50), { sectionRuleSwitch: 1, videoCompletionRule: 80 }, 50],
  [video(50), { videoCompletionRule: 80 }, 50],
  [video(-1), { sectionRuleSwitch: 1, videoCompletionRule: 80 }, 80],
  [video(), { sectionRuleSwitch: 1, videoCompletionRule: 80 }, 0],
  [{ sectionType: 1, completedRule: 30 }, { sectionRuleSwitch: 0, courseCompletionRule: 600 }, 600],
  [{ sectionType: 9, completedRule: 30 }, { sectionRuleSwitch: 0, courseCompletionRule: 600 }, undefined],
  [video(-1), undefined, 0],
])('%j under %j needs %s', (section, processRule, needed) =>
  expect(requiredCompletionRule(section, rule(processRule))).toBe(needed),
)

const newRule = { ruleSwitch: 1, aloneSpeedSwitch: 1, playSpeedSwitch: 1 }
// With `aloneSpeedSwitch` 1 the section's `aloneSpeed` decides: 1 allows, 2 forbids, and a missing
// one forbids even where `playSpeedSwitch` is on. With 0 the course's switch decides. The rows
// with `TIME_PLAY` have no `ruleSwitch`, and there `aloneSpeed` 2 forbids nothing.
test.each<[CourseRule['processRule'], number | undefined, boolean]>([
  [newRule, 2, false],
  [{ ...newRule, aloneSpeedSwitch: 0 }, 2, true],
  [{ ...newRule, playSpeedSwitch: 0 }, 1, true],
  [{ ...newRule, playSpeedSwitch: 0 }, undefined, false],
  [{ ...newRule, playSpeedSwitch: '1' }, undefined, false],
  [{ TIME_PLAY: '1', playSpeedSwitch: '1' }, 2, true],
  [{ TIME_PLAY: '0' }, 1, false],
  [undefined, 1, false],
])('%j with aloneSpeed %s: faster play allowed is %s', (processRule, aloneSpeed, isAllowed) => {
  expect(playbackRatesSwitch(rule(processRule), aloneSpeed)).toBe(isAllowed)
  // The third argument overrules each row, including those that allow faster play.
  expect(playbackRatesSwitch(rule(processRule), aloneSpeed, true)).toBe(false)
})
