/*
 * Exercises where study begins, which sections the order rules lock and how a score is shown.
 * Small builders make chapters with just the fields these rules read, and the lock cases compare
 * the ids of locked sections.
 */
import { expect, test } from 'vitest'
import type { CourseChapter, CourseSection } from '@/contracts/course'
import { findSection, firstPlace, getExamRecordScore, markLocks } from './sections'

const section = (id: string, finishStatus = 0, required = 1, resourceId = id) =>
  ({ id, resourceId, finishStatus, required }) as CourseSection
const chapter = (id: string, learnSequence: number, ...courseChapterSections: CourseSection[]): CourseChapter => ({
  id,
  name: id,
  learnSequence,
  courseChapterSections,
})
const locked = (chapters: CourseChapter[]) =>
  chapters
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .filter(({ lockIcon }) => lockIcon)
    .map(({ id }) => id)

test('study begins at the section studied last, else at the first; the earlier chapter wins', () => {
  // The resource "r" sits in two chapters, so catalogue order decides; the empty chapter must be
  // passed over.
  const courseChapters = [
    chapter('empty', 0),
    chapter('a', 0, section('1'), section('2', 0, 1, 'r')),
    chapter('b', 0, section('3', 0, 1, 'r')),
  ]
  expect(firstPlace({ courseChapters, studyProgress: { currentResourceId: 'r' } })?.section.id).toBe('2')
  for (const studyProgress of [undefined, { currentResourceId: '' }, { currentResourceId: 'gone' }])
    expect(firstPlace({ courseChapters, studyProgress })?.section.id).toBe('1')
  expect(firstPlace({ courseChapters: [] })).toBeUndefined()
  expect(findSection(courseChapters, 'gone')).toBeUndefined()
})

test('order rules keep closed what follows an unfinished compulsory section', () => {
  // Built anew for each case, because markLocks writes lockIcon into the objects it gets.
  const chapters = () => [
    chapter('a', 1, section('1', 2), section('2', 1, 0), section('3'), section('4')),
    chapter('b', 0, section('5'), section('6')),
  ]
  const marked = (addType: number, learnSequence: number) => {
    const all = chapters()
    markLocks(all, { addType, learnSequence })
    return locked(all)
  }
  // Section 3 is the first unfinished compulsory one: it locks 4 within its chapter and, as the
  // course is ordered, all of chapter b.
  expect(marked(2, 1)).toEqual(['4', '5', '6'])
  // With the course unordered, chapter b opens, and its own learnSequence of 0 leaves 6 free
  // behind the unfinished 5.
  expect(marked(2, 0)).toEqual(['4'])
  expect(marked(1, 1)).toEqual(['4'])
  const done = [chapter('a', 1, section('1', 2), section('2', 4)), chapter('b', 0, section('3'))]
  markLocks(done, { addType: 2, learnSequence: 1 })
  expect(locked(done)).toEqual([])
})

// Scores come in hundredths: 8500 gives "85.0", which Number shortens to 85. A score of 0 is still
// a score.
test.each([
  [{}, undefined],
  [{ topScore: 0 }, '0'],
  [{ topScore: 8550 }, '85.5'],
  [{ topScore: 8500 }, '85'],
  [{ topScore: 8500, showAnswerRule: -1 }, '- '],
])('the score of %j', (section, shown) => {
  expect(getExamRecordScore(section)).toBe(shown)
})
