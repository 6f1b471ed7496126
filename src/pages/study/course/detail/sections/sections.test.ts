/*
 * Checks the rules that decide how a section opens, each as a table of small cases: the position
 * it starts at, what holds it back, and whether its sound is offered alone. The last test covers
 * the address helpers for links. The cases share two builders, so a row names only the fields that
 * matter to it.
 */
import { expect, test } from 'vitest'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { CourseChapter, CourseSection } from '@/contracts/course'
import { isSheet, withTimeStamp, withToken } from '@/components/study/links/linkAddress'
import { markLocks } from '@/components/study/rules/sections'
import { heldBackBy } from './order'
import { offersSound, playOptions } from './playOptions'

/**
 * The fields in `more` are spread last and win over the defaults. Without them the section is
 * required and carries no finishStatus, so it counts as unfinished.
 */
const section = (id: string, more: Partial<CourseSection> = {}): CourseSection => ({
  id,
  resourceId: `r${id}`,
  chapterId: '',
  courseId: 'c',
  name: id,
  sectionType: 6,
  required: 1,
  attachmentId: `a${id}`,
  ...more,
})
const chapter = (id: string, sections: CourseSection[], learnSequence = 0): CourseChapter => ({
  id,
  name: id,
  learnSequence,
  courseChapterSections: sections,
})

/**
 * The attachmentId is the one `section('1')` gets from the builder, so the place applies to it.
 * The row that sets `other` breaks that match and falls back to lessonLocation 30.
 */
const place = { attachmentId: 'a1', startPosition: 120 }
/**
 * Checks lie 100 apart: `points(2, 3)` gives one at 100 with status 2 and one at 200 with status
 * 3. The row using it expects a start at 100, the check before the failed one, and not the 30
 * where the member stopped.
 */
const points = (...auditStatus: number[]) =>
  auditStatus.map((status, n) => ({ gatherHour: (n + 1) * 100, auditStatus: status }))
test.each([
  ['where the member stopped', {}, {}, 30],
  ['where the page was opened at', {}, { place }, 120],
  ['not there for another file', { attachmentId: 'other' }, { place }, 30],
  ['not there past open questions', { exerciseCount: 1 }, { place }, 30],
  ['there once it is finished', { exerciseCount: 1, finishStatus: 2 }, { place }, 120],
  ['before a face check that was failed', {}, { checkPoints: points(2, 3) }, 100],
  ['from the start when the first one was', {}, { checkPoints: points(1, 2) }, 0],
])('a section starts %s', (_, more, opening, location) =>
  expect(
    playOptions({ url: 'u' }, section('1', { lessonLocation: 30, ...more }), { courseId: 'c', ...opening }),
  ).toMatchObject({ url: 'u', location, attachmentId: 'r1', name: '1' }),
)

const done = { finishStatus: 4 }
test.each([
  ['the section before it', 1, 0, {}, {}, 'b', '213549072391475200'],
  ['nothing once that is finished', 1, 0, done, {}, 'b', undefined],
  ['nothing when that is optional', 1, 0, { required: 0 }, {}, 'b', undefined],
  ['a chapter before it', 0, 1, done, {}, 'c', 'chapterOrder'],
  ['nothing in a free course', 0, 0, {}, {}, 'c', undefined],
  ['nothing once all is finished', 1, 1, done, done, 'c', undefined],
])('held back by %s', (_, inChapter, inCourse, first, second, wanted, reason) => {
  // Chapter 1 holds a and b, chapter 2 only c. `inChapter` orders the sections of the first
  // chapter alone, while `inCourse` orders the chapters.
  const chapters = [chapter('1', [section('a', first), section('b', second)], inChapter), chapter('2', [section('c')])]
  const own = chapters.find(({ courseChapterSections }) => courseChapterSections.some(({ id }) => id === wanted))!
  // Has to run before `heldBackBy`, which is never given the course's learnSequence: that rule
  // reaches it only through what `markLocks` leaves behind.
  markLocks(chapters, { addType: 2, learnSequence: inCourse })
  const key = heldBackBy(
    own,
    own.courseChapterSections.find(({ id }) => id === wanted)!,
  )
  // Only the last part of the message key is compared. Where nothing holds the section back the
  // key is undefined and stays so.
  expect(key?.split('.').pop()).toBe(reason)
})

// `rules` is spread after `hasSound: true`, so the second row can take the sound away. The last
// row combines both obstacles and shows that finishStatus 2 lifts them.
test.each([
  ['a video', {}, {}, true],
  ['one without a sound of its own', {}, { hasSound: false }, false],
  ['one with open questions', { exerciseCount: 1 }, { skipStatus: 1 }, false],
  ['one with face checks', {}, { hasFaceChecks: true }, false],
  ['the same once finished', { exerciseCount: 1, finishStatus: 2 }, { skipStatus: 1, hasFaceChecks: true }, true],
])('sound alone: %s', (_, more, rules, offered) =>
  expect(offersSound(section('1', more), { hasSound: true, ...rules })).toBe(offered),
)

test('links of the resource platform get a time stamp, and the token only where they open', () => {
  useLoginStore().authorization = 'Bearer__a+b'
  // The `{token}` mark must outlive the time stamp, since `withToken` fills it in later. The stamp
  // is joined with & here because the address already has a query, and with ? where it has none.
  const address = withTimeStamp('https://p.test/x?t={token}', 5)
  expect(address).toBe('https://p.test/x?t={token}&timeStamp=5')
  expect(withToken(address)).toBe('https://p.test/x?t=a%2Bb&timeStamp=5')
  expect(withTimeStamp('https://p.test/x', 5)).toBe('https://p.test/x?timeStamp=5')
  expect(['xlsx', 'xls', 'html', undefined].map((type) => isSheet(type))).toEqual([true, true, false, false])
})
