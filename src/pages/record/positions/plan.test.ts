/*
 * Checks which chapter opens first, when a chapter is locked, and how a length is written, using
 * two small chapters.
 */
import { expect, test } from 'vitest'
import { COURSE, EXAM, HOMEWORK } from '@/components/study/positions/order'
import { activeChapter, lengthOf, lockOf } from './plan'

const section = (businessId: string, businessType: number, require: number, finishStatus = 0) => ({
  businessId,
  businessType,
  require,
  finishStatus,
  name: businessId,
})
/**
 * Its only compulsory section is unfinished, so under an order just `lessonLocation` can open it.
 */
const first = { id: '1', name: '1', positionSections: [section('a', EXAM, 1), section('b', COURSE, 0)] }
const second = {
  id: '2',
  name: '2',
  learnSequence: 1,
  positionSections: [section('c', HOMEWORK, 1, 3), section('d', COURSE, 1, 1), section('e', COURSE, 0)],
}
const chapters = [first, second]

test('the member goes on where they were', () => {
  expect([
    activeChapter(chapters, { lessonLocation: 'd' }),
    activeChapter(chapters, {}),
    activeChapter([], {}),
  ]).toEqual(['2', '1', undefined])
  // The second chapter opens without a `lessonLocation`, through its compulsory sections, although
  // its optional one is unfinished.
  expect([
    lockOf(first, { learnSequence: 1 }),
    lockOf(first, { learnSequence: 1, lessonLocation: 'b' }),
    lockOf(second, { learnSequence: 1 }),
    lockOf(second, {}),
  ]).toEqual(['closed', 'open', 'open', undefined])
  // The pattern leaves the words for minutes and seconds open, so it holds in other languages.
  expect(lengthOf(125)).toMatch(/^2\D+5\D+$/)
})
