/*
 * Checks the pure functions behind a catalogue row: the time still needed, the status text, the
 * mark, the next section, what can be listened to, and the place of a stretch on the bar. No store
 * or component is mounted; each case hands in a section built from the defaults below, with just
 * the fields that matter changed.
 */
import { expect, test } from 'vitest'
import { secondToMinute } from '@/common/format/durations'
import type { CourseSection } from '@/contracts/course'
import { hasListeningForm, listenable } from './listening'
import { markOf, needStudyLabel, needStudyTime, nextSection, statusLabel } from './sectionState'
import { stretchRect } from './stretchRect'

const section = (more: Partial<CourseSection> = {}): CourseSection => ({
  id: '1',
  resourceId: 'r',
  chapterId: '',
  courseId: '',
  name: '',
  sectionType: 6,
  ...more,
})
const rule = {
  processRule: { ruleSwitch: 1, sectionRuleSwitch: 0, videoCompletionRule: 80, courseCompletionRule: 300 },
}

// The video has 30 of 80 percent: 601 × 50 / 100 is 300.5, rounded up to 301 seconds, or 05:01.
// The document counts seconds, 300 less those already read. The label depends on whether anything
// was done yet, not on what is left.
test.each([
  ['a video', { completedRate: 30, totalTime: 601 }, '05:01', '248675153205137408'],
  ['a document not yet begun', { sectionType: 1 }, '05:00', '248675009864798208'],
  ['a document read long enough', { sectionType: 1, studyTotalTime: 300 }, '00:00', '248675153205137408'],
  ['an exam', { sectionType: 9 }, '00:00', '248675009864798208'],
] as const)('what %s still takes', (_, more, time, label) => {
  expect(secondToMinute(needStudyTime(section(more), rule))).toBe(time)
  expect(needStudyLabel(section(more))).toBe(`mrl.${label}`)
})

const plain = { isRunning: false, needPay: false, preview: false }
// The order of the checks in `markOf` shows here: a running or finished section gets its own mark
// only without a lock icon. One that is locked but finished therefore has no mark at all.
test.each([
  ['running', {}, { isRunning: true }, 'play'],
  ['finished', { finishStatus: 4 }, {}, 'check'],
  ['locked', { lockIcon: true }, {}, 'lock'],
  ['locked, for an approver', { lockIcon: true }, { preview: true }, ''],
  ['locked but finished', { lockIcon: true, finishStatus: 2 }, {}, ''],
  ['to be bought', {}, { needPay: true }, 'lock'],
  ['to be bought, open for a trial', { isTrialWatch: true }, { needPay: true }, ''],
])('the mark of a section that is %s', (_, more, state, mark) =>
  expect(markOf(section(more), { ...plain, ...state })).toBe(mark),
)

test('minutes don’t become hours, states have their words', () => {
  expect(secondToMinute(3725)).toBe('62:05')
  // Status 5 has a text for homework and exams only. The list for other kinds ends at 4, so the
  // video falls back to an empty string; without a status, 0 is taken.
  expect([
    statusLabel({ sectionType: 8, finishStatus: 5 }),
    statusLabel({ sectionType: 9, finishStatus: 5 }),
    statusLabel({ sectionType: 6, finishStatus: 5 }),
    statusLabel({ sectionType: 6 }),
  ]).toEqual(['mrl.202420', 'mrl.1067704', '', 'mrl.105058'])
})

test('the member goes on with the current section until it runs, then with the next open one', () => {
  const all = [{ id: 'a', finishStatus: 2 }, { id: 'b' }, { id: 'c', lockIcon: true }, { id: 'd' }].map((more) =>
    section({ resourceId: more.id, ...more }),
  )
  const chapters = [{ id: '1', name: '', courseChapterSections: all }]
  // `a` is finished and `c` is locked. From a running `b` the search passes `c` and finds `d`;
  // from a running `d` nothing is left behind it, so it starts again at the top and finds `b`.
  expect(
    [
      ['b', ''],
      ['b', 'b'],
      ['d', 'd'],
      ['a', 'a'],
    ].map(([current, running]) => nextSection(chapters, current, running)?.id),
  ).toEqual(['b', 'd', 'b', 'b'])
})

test('what can be listened to', () => {
  const all = [
    section({ id: 'watch', exerciseCount: 1 }),
    section({ id: 'heard', sectionType: 1, convertFileId: '9' }),
    section({ id: 'read', sectionType: 1 }),
  ]
  // The second chapter holds only the video with a question. Once that is filtered out the chapter
  // is empty and drops out too.
  const chapters = [
    { id: '1', name: '', courseChapterSections: all },
    { id: '2', name: '', courseChapterSections: [all[0]] },
  ]
  const rules = { courseFaceOpen: false, exerciseMap: { watch: 1 } }
  expect(
    listenable(chapters, rules).map(({ courseChapterSections }) => courseChapterSections.map(({ id }) => id)),
  ).toEqual([['heard']])
  // Without a skip status the same video may be heard, so both chapters stay.
  expect(listenable(chapters, { ...rules, exerciseMap: {} })).toHaveLength(2)
  // A video alone makes no listening list: something read out must exist, and face checks rule out
  // an unfinished one.
  expect([
    hasListeningForm(section(), true, false),
    hasListeningForm(section(), false, false),
    hasListeningForm(section(), true, true),
  ]).toEqual([true, false, false])
})

// 300 / 600 × 360 gives the left edge 180, and 60 / 600 × 360 the width 36.
test('a stretch lies on the bar where it was watched', () =>
  expect(stretchRect([300, 60], 600, 360)).toEqual({ x: 180, width: 36 }))
