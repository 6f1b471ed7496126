/*
 * Checks how study time turns into hours, first for the usual brackets and then for a course under
 * different company rules.
 */
import { expect, test } from 'vitest'
import type { CourseChapter } from '@/contracts/course'
import { calcStudyHour, studyHours, USUAL } from './studyHour'

// Seconds are rounded up to whole minutes and a bracket includes its upper end: 900 seconds are 15
// minutes and earn 0.25, 901 count as 16 and earn 0.5.
test.each([
  [0, 0],
  [61, 0.25],
  [900, 0.25],
  [901, 0.5],
  [1800, 0.5],
  [1801, 1],
])('%i seconds earn %f hours', (seconds, hours) => expect(calcStudyHour(USUAL, seconds)).toBe(hours))

/**
 * All sections make 1200 seconds, 20 minutes; the required ones 600, as a missing time counts as
 * 0.
 */
const chapters = [
  { courseChapterSections: [{ required: 1, totalTime: 600 }, { required: 0, totalTime: 600 }, { required: 1 }] },
] as CourseChapter[]
const rule = { baseRule: 1, resourceArea: ['courseware'], courseHourCalcArea: 1 }
test.each([
  ['its own without a rule', 3, undefined, 3],
  ['those of all sections', 3, rule, 0.5],
  ['those of required sections', 3, { ...rule, courseHourCalcArea: 0 }, 0.25],
  [
    'by the company’s brackets',
    3,
    { ...rule, baseRule: 0, transferRule: 1, resourceHours: [{ min: 0, max: -1, gain: 7 }] },
    7,
  ],
  ['its own where the company has set no brackets', 3, { ...rule, baseRule: 0, transferRule: 1 }, 3],
  ['its own where the rule is about something else', 3, { ...rule, resourceArea: [] }, 3],
  ['none, whatever the rule says', null, rule, undefined],
])('a course shows %s', (_, own, given, shown) => expect(studyHours(own, chapters, given)).toBe(shown))
