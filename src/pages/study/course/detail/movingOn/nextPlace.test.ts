/*
 * Tests what follows a section that has ended, and what the dialog at its end says. Courses are
 * built from short plans, where a section's id is its chapter's index followed by its own. The
 * positions found by `playPositonCaculate` are then handed to `endDialog`, so both are tried
 * together. The last test covers the switch for going on automatically.
 */
import { expect, test } from 'vitest'
import type { CourseChapter, CourseSection, SectionType } from '@/contracts/course'
import { isMedia } from '@/components/study/rules/courseRule'
import { autoCutOf, endDialog, playPositonCaculate } from './nextPlace'

/** Chapters of section types: "6,1|16" is a video and a document, then a video from outside. */
function course(plan: string, first: Partial<CourseSection> = {}, learnSequence = 0): CourseChapter[] {
  // "6,1|16" becomes the sections 00 and 01 in chapter 0, and 10 in chapter 1. `first` changes
  // section 00 alone.
  return plan.split('|').map((types, c) => ({
    id: `${c}`,
    name: '',
    learnSequence,
    courseChapterSections: types.split(',').map((type, s) => ({
      id: `${c}${s}`,
      // One video may stand in several places.
      resourceId: 'video',
      chapterId: `${c}`,
      courseId: '',
      name: '',
      sectionType: Number(type) as SectionType,
      ...(c + s === 0 && first),
    })),
  }))
}

// The columns are the plan, the ended section and the expected next one; the first digit of the
// ended id names its chapter. In "6|1,16" section 00 closes its chapter, the document 10 is passed
// over and 11 follows.
test.each([
  ['the next medium of the chapter', '6,5', '00', '01'],
  ['nothing by itself before a document', '6,1,6', '00', undefined],
  ['nothing by itself before a video from outside', '6,16', '00', undefined],
  ['the first medium of the next chapter, from outside too', '6|1,16', '00', '11'],
  ['nothing when that has none', '6|1|6', '00', undefined],
  ['nothing for an unknown section', '6,6', '99', undefined],
])('after a section comes %s', (_, plan, ended, next) =>
  expect(playPositonCaculate(course(plan), ended[0], ended)?.nextsection?.id).toBe(next),
)

test('from the resource platform a video from outside follows too', () => {
  // The default rule stops before type 16, as the table above shows; `isMedia` in its place lets
  // it follow.
  expect(
    playPositonCaculate(course('6,16'), '0', '00', '', ({ sectionType }) => isMedia(sectionType))?.nextsection?.id,
  ).toBe('01')
})

const ON = { isOn: true, time: 5 }
const last = course('6')
/**
 * A compulsory first section in a chapter with `learnSequence` 1 holds the member back.
 */
const required = course('6,6', { required: 1 }, 1)
// Expected are the last parts of the two message keys, the countdown in seconds and what the
// native player is told. In the held case the countdown is 0 although `isOpenTimer` stays true.
test.each([
  [
    'the next section starts by itself',
    playPositonCaculate(course('6,6'), '0', '00'),
    ON,
    ['252347449828577280', 'nextSection', 5, true],
  ],
  [
    'or waits for the member',
    playPositonCaculate(course('6,6'), '0', '00'),
    { isOn: false, time: 5 },
    ['252347449828577280', 'nextSection', 0, false],
  ],
  ['nothing follows', playPositonCaculate(last, '0', '00'), ON, ['252677964100145152', '105052', 0, false]],
  [
    'the next course of the subject starts',
    playPositonCaculate(last, '0', '00', 'next'),
    ON,
    ['252347449828577280', 'nextSection', 5, true],
  ],
  ['the way on is the member’s choice', undefined, ON, ['252347449828577280', '105052', 0, false]],
  [
    'a compulsory section is unfinished; the native player isn’t told',
    playPositonCaculate(required, '0', '00'),
    ON,
    ['303396753489661952', '105052', 0, true],
  ],
])('at the end: %s', (_, position, autoCut, expected) => {
  const { text, confirm, countdown, isOpenTimer } = endDialog(position, autoCut)
  expect([text.split('.').pop(), confirm.split('.').pop(), countdown, isOpenTimer]).toEqual(expected)
})

test('the member’s own switch stands before the company’s', () => {
  const company = { autoCut: { open: 1, time: '0' } }
  // Without an own choice the company's 1 counts, and a time of "0" falls back to 10 seconds. An
  // own "0" is a choice, not a gap, and switches it off.
  expect(autoCutOf(company, null)).toEqual({ isOn: true, time: 10 })
  expect(autoCutOf(company, '0').isOn).toBe(false)
  expect(autoCutOf({}, '1').isOn).toBe(true)
})
