import { expect, test } from 'vitest'
import type { SubjectSection } from '@/contracts/subject'
import { checkChapter, checkSection } from './order'

/** "r" required, "e" elective; a digit is the finish state. */
const chapterOf = (id: string, ...sections: string[]) => ({
  id,
  name: id,
  courseChapterSections: sections.map(
    (plan, n) =>
      ({
        id: `${id}${n}`,
        resourceId: plan.includes('link') ? undefined : 'course',
        required: plan.startsWith('r') ? 1 : 0,
        ...(/\d/.test(plan) && { progress: { finishStatus: Number(/\d/.exec(plan)![0]) } }),
      }) as unknown as SubjectSection,
  ),
})

test.each([
  ['one required section of the first chapter is open', [['r0'], ['r2'], ['r']], [true, false, false]],
  ['electives hold nobody back', [['e0', 'r2'], ['r4'], ['r']], [true, true, true]],
  ['a required one without progress is open', [['r'], []], [true, false]],
])('chapters in order: %s', (_, plans, expected) => {
  const chapters = plans.map((sections, n) => chapterOf(String(n), ...sections))
  expect(chapters.map((chapter) => checkChapter(chapters, chapter))).toEqual(expected)
})

test.each([
  ['the first is always open', ['r0', 'r0'], [true, false]],
  ['state 4 counts as finished', ['r4', 'e0', 'r0', 'e0'], [true, true, true, false]],
  // All of them have the same resource, or none.
  ['a link, and a course that stands twice', ['r2', 'rlink0', 'rlink0', 'r0'], [true, true, false, false]],
])('sections in order: %s', (_, plans, expected) => {
  const chapter = chapterOf('a', ...plans)
  expect(chapter.courseChapterSections.map((section) => checkSection(section, chapter))).toEqual(expected)
})
