/*
 * Checks the reckoning behind the player of spoken sections: which sentence belongs to a second,
 * which paragraphs are drawn, where playing starts and where a knob stands. These functions get
 * plain data; what toCues makes goes through toParagraphs and topsOf to drawnAt. The last test
 * mounts the controls and counts what their buttons emit.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { CourseSection } from '@/contracts/course'
import BroastOperation from './BroastOperation.vue'
import { cueAt, toCues } from './cues'
import { placeAt } from './knob'
import { startOf } from './startOf'
import { DRAWN, drawnAt, toParagraphs, topsOf } from './transcript'

const cue = (start: number, end: number, group = 0) => ({ start, end, group, text: `${start}` })

test('sentences are found by their second; those of a document leave no gap', () => {
  const spoken = [cue(1000, 3000), cue(4000, 6000)]
  // Sentences are in milliseconds and their end is exclusive: at 3 the first (to 3000) is over and
  // the second (from 4000) hasn't begun, hence -1. In a document the second starts at 3000, so 3
  // finds it.
  expect([0, 1, 2, 3, 4, 6].map((second) => cueAt(toCues(spoken, false), second))).toEqual([-1, 0, 0, -1, 1, -1])
  expect([0, 1, 2, 3, 4, 6].map((second) => cueAt(toCues(spoken, true), second))).toEqual([0, 0, 0, 1, 1, -1])
  expect(toCues('<!doctype html>', false)).toEqual([])
})

test('however long a transcript is, little of it is drawn, and from the upper edge on', () => {
  const cues = toCues(
    Array.from({ length: 1000 }, (_, n) => cue(n, n + 1, Math.floor(n / 5))),
    false,
  )
  // Five sentences of group 0, then 995 of group 1, which have to break into pieces of at most
  // six.
  const paragraphs = toParagraphs([...cues.slice(0, 5), ...cues.slice(5).map((one) => ({ ...one, group: 1 }))])
  expect(paragraphs.slice(0, 3).map(({ cues: { length }, isFirst, isLast }) => [length, isFirst, isLast])).toEqual([
    [5, true, true],
    [6, true, false],
    [6, false, false],
  ])
  // Only paragraph 0 has a measured height; the others count 38 a sentence, so the tops run 0,
  // 100, 328.
  const tops = topsOf(paragraphs, new Map([[0, 100]]))
  for (const [scrollTop, first] of [
    [0, 0],
    [99, 0],
    [100, 1],
    [100 + 6 * 38, 2],
    [1e9, paragraphs.length - 1],
  ]) {
    const drawn = drawnAt(paragraphs, tops, scrollTop)
    const count = paragraphs.slice(drawn.first, drawn.end).reduce((sum, { cues: { length } }) => sum + length, 0)
    expect(drawn.first).toBe(first)
    expect(count).toBeGreaterThan(0)
    expect(count).toBeLessThanOrEqual(DRAWN)
  }
  expect(drawnAt([], [0], 0)).toEqual({ first: 0, end: 0 })
})

// A broastLocation goes before a lessonLocation, and 198 lies within 3 seconds of the end at 200,
// so it starts over.
test.each([
  [{ sectionType: 5, lessonLocation: 40 }, 40],
  [{ sectionType: 5, lessonLocation: '40', broastLocation: 60 }, 60],
  [{ sectionType: 6, lessonLocation: 198 }, 0],
  // Its page, not its second.
  [{ sectionType: 1, lessonLocation: 4 }, 0],
  [{ sectionType: 1, lessonLocation: 4, broastLocation: 30 }, 30],
] as const)('%j begins at second %i', (section, second) => {
  expect(startOf({ totalTime: 200, ...section } as unknown as CourseSection)).toBe(second)
})

// The knob can travel 340 - 60 = 280, so 140 is half the way and 400 stops at 280.
test.each([
  [-20, 0],
  [0, 0],
  [140, 50],
  [280, 100],
  [400, 100],
])('a finger at %i has the knob at %i percent', (finger, percent) => {
  expect(placeAt(finger, 340, 60).percent).toBe(percent)
})

test('while it loads no control acts; then also those that look as if nothing came', async () => {
  const controls = mount(BroastOperation, { props: { loading: true, isFirst: true, isLast: true, totalTime: 200 } })
  const tapAll = () => Promise.all(controls.findAll('button').map((button) => button.trigger('click')))
  await tapAll()
  expect(controls.emitted()).not.toHaveProperty('toNext')
  await controls.setProps({ loading: false })
  await tapAll()
  // Events of both rounds add up here, so one of each means that tapping while it loaded gave
  // none.
  expect(
    ['showSpeed', 'toPrev', 'togglePlay', 'toNext', 'showList'].map((name) => controls.emitted(name)?.length),
  ).toEqual([1, 1, 1, 1, 1])
})
