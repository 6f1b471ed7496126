/*
 * Checks both reasons for a closed thing: open duties in earlier chapters, and those earlier in
 * its own chapter.
 */
import { expect, test } from 'vitest'
import { COURSE, EXAM, HOMEWORK, whyClosed } from './order'

const section = (businessId: string, businessType: number, require: number, finishStatus = 0) => ({
  businessId,
  businessType,
  require,
  finishStatus,
  name: businessId,
})
/**
 * The compulsory exam has status 0 and so is unfinished; it blocks the second chapter once the
 * chapters have an order.
 */
const first = { id: '1', name: '1', positionSections: [section('a', EXAM, 1), section('b', COURSE, 0)] }
const second = {
  id: '2',
  name: '2',
  learnSequence: 1,
  positionSections: [section('c', HOMEWORK, 1, 3), section('d', COURSE, 1, 1), section('e', COURSE, 0)],
}
const chapters = [first, second]

// Homework with status 3 counts as finished and lets the next thing open; a course with status 1
// doesn't, so the voluntary one behind it stays closed.
test.each([
  ['a', first, 0, { learnSequence: 1 }, undefined],
  ['behind an exam that is not passed', second, 0, { learnSequence: 1 }, 'mrl.197865'],
  ['chapters in any order', second, 0, {}, undefined],
  ['behind homework that waits for its reviewer', second, 1, {}, undefined],
  ['behind a course that was only begun', second, 2, {}, 'mrl.202494'],
])('%s', (_name, chapter, at, info, why) =>
  expect(whyClosed(chapters, chapter, chapter.positionSections[at]!, info)).toBe(why),
)
