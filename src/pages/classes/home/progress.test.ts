/*
 * Checks the bar's level for both kinds of assessment, the step that opens and the figures shown.
 */
import { expect, test } from 'vitest'
import { barLevel, figuresOf, stepToOpen } from './progress'

const steps = { id: '1', className: '', assessmentType: 2 }
const requirements = { ...steps, assessmentType: 3 }
// The expected triple is level, percent and number of levels. Where 600 of 300 is reached, the
// score is cut to 1; with 1 of 2 beside it the mean is 75, not 125.
test.each([
  [steps, { progressFlag: 2, chapterNum: 4, excellentChapterNum: 1, chapterAllNum: 4 }, [1, 25, 3]],
  [steps, { progressFlag: 1, chapterNum: 1, chapterAllNum: 3 }, [0, 33.33, 2]],
  [steps, { progressFlag: 1, chapterNum: 0, chapterAllNum: 0 }, [0, 0, 2]],
  [steps, { progressFlag: 0 }, [-1, 0, 0]],
  [
    requirements,
    { mustNum: 1, mustCourseHour: 600, upgradeRequirement: [{ assessment: 1, mustNum: 2, mustCourseHour: 300 }] },
    [0, 75, 2],
  ],
  [requirements, { mustNum: 2, upgradeRequirement: [{ assessment: 1, mustNum: 2 }] }, [1, 100, 2]],
  [
    requirements,
    {
      mustNum: 3,
      upgradeRequirement: [
        { assessment: 2, mustNum: 4 },
        { assessment: 1, mustNum: 2 },
      ],
    },
    [1, 75, 3],
  ],
])('the bar of %o with %o', (owner, progress, [level, percent, levels]) =>
  expect(barLevel(owner, progress)).toEqual({ level, percent, levels }),
)

test('the step that waits opens; hours read in hours', () => {
  const open = (...grades: number[]) =>
    stepToOpen(grades.map((studentAssessment) => ({ id: '', name: '', studentAssessment })))
  // Where each step has a grade nothing is found, and -1 becomes 0.
  expect([open(1, 2, 0, 0), open(0, 0), open(1, 1)]).toEqual([2, 0, 0])
  // The target of 0 gives no figure, and `percent` is a fraction here, unlike the bar's.
  expect(
    figuresOf({ mustCourseHour: 150, upgradeRequirement: [{ assessment: 1, mustCourseHour: 300, chooseNum: 0 }] }),
  ).toEqual([[{ key: 'mustCourseHour', currNum: 1.5, requireNum: 3, percent: 0.5 }]])
})
