/*
 * Checks the order rules of a subject: when a chapter or a section is open, and whether a course
 * is held back in its subject. Plans such as r2 or e0 stand for sections; one without a digit has
 * no progress at all and counts as unfinished.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import type { SubjectSection } from '@/contracts/subject'
import { checkChapter, checkSection } from './order'
import { isHeldInSubject } from './subjectInfo'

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

// In the first case the unfinished r0 closes both chapters after its own, though the second is
// itself finished.
test.each([
  ['one required section of the first chapter is open', [['r0'], ['r2'], ['r']], [true, false, false]],
  ['electives hold nobody back', [['e0', 'r2'], ['r4'], ['r']], [true, true, true]],
  ['a required one without progress is open', [['r'], []], [true, false]],
])('chapters in order: %s', (_, plans, expected) => {
  const chapters = plans.map((sections, n) => chapterOf(String(n), ...sections))
  expect(chapters.map((chapter) => checkChapter(chapters, chapter))).toEqual(expected)
})

// In the last case a search by resource would find the second link at the place of the first and
// call it open; ids give each section its own place.
test.each([
  ['the first is always open', ['r0', 'r0'], [true, false]],
  ['state 4 counts as finished', ['r4', 'e0', 'r0', 'e0'], [true, true, true, false]],
  // All of them have the same resource, or none.
  ['a link, and a course that stands twice', ['r2', 'rlink0', 'rlink0', 'r0'], [true, true, false, false]],
])('sections in order: %s', (_, plans, expected) => {
  const chapter = chapterOf('a', ...plans)
  expect(chapter.courseChapterSections.map((section) => checkSection(section, chapter))).toEqual(expected)
})

// With next in both chapters, its place in a follows a finished section, so the course is free
// although its place in b is shut. With other in a, only the place in b is left, and the
// unfinished required section of a closes it.
test.each([
  ['its first place is open', 'next', false],
  ['its only place waits for another section', 'other', true],
])('the next course of a subject in order: %s', async (_, first, isHeld) => {
  const subjectChapters = [chapterOf('a', 'r2', 'r0'), chapterOf('b', 'r0')]
  const [opening, again] = [
    subjectChapters[0]!.courseChapterSections[1]!,
    subjectChapters[1]!.courseChapterSections[0]!,
  ]
  Object.assign(opening, { resourceId: first })
  Object.assign(again, { resourceId: 'next' })
  useSubjectStore().SET_SUBJECT_INFO({ id: 's', name: '', learnSequence: 1, subjectChapters })
  // Store and transport hold the same chapters, so the answer is the same from either.
  setTransport(async () => ({ status: 200, body: JSON.stringify(subjectChapters) }))
  expect(await isHeldInSubject({ subjectId: 's', courseId: 'next' })).toBe(isHeld)
})
