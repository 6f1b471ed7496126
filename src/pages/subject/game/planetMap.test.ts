/*
 * Checks the map of a subject game: the next section, what can be reached, the drawing order, the
 * top spacing and the numerals. A plan is one chapter with one character for each section. Ids are
 * the chapter's index followed by the section's, so 10 is the first section of the second chapter.
 */
import { expect, test } from 'vitest'
import type { SubjectSection } from '@/contracts/subject'
import { calcPadding, isReachable, numberToChinese, setList, themeLayouts } from './planetMap'

/** Finish states of the required sections; "e": an optional one. */
const chapters = (...plans: string[]) =>
  plans.map((plan, c) => ({
    id: String(c),
    name: '',
    courseChapterSections: [...plan].map(
      (state, n) =>
        ({
          id: `${c}${n}`,
          required: state === 'e' ? 0 : 1,
          progress: { finishStatus: Number(state) || 0 },
        }) as unknown as SubjectSection,
    ),
  }))
const all = (...plans: string[]) => chapters(...plans).flatMap(({ courseChapterSections }) => courseChapterSections)

// In the first case section 10 stops the way: 11 stays shut although finished, and so does the
// optional 20 in the chapter after it. The optional 01 is open, as its chapter has been reached.
test.each([
  [
    'the first unfinished section is the next one; later ones stay locked though finished',
    ['2e4', '02', 'e0'],
    '10',
    ['00', '01', '02', '10'],
    [true, false, false],
  ],
  ['all finished', ['2', '4', 'e'], undefined, ['00', '10', '20'], [true, true, true]],
  ['nothing begun', ['e00', 'e'], '01', ['00', '01'], [false, true]],
])('%s', (_, plans, current, reachable, finished) => {
  const map = setList(chapters(...plans))
  expect(map.curSection?.id).toBe(current)
  expect(
    all(...plans)
      .filter((section) => isReachable(map, section))
      .map(({ id }) => id),
  ).toEqual(reachable)
  // The list runs from the last chapter to the first, so the result is turned round to match the
  // plans.
  expect(map.list.map(({ isFinish }) => isFinish).reverse()).toEqual(finished)
})

test('the map is drawn from its end', () => {
  const { list, total } = setList(chapters('00', 'e0'))
  expect(list.map(({ courseChapterSections }) => courseChapterSections.map(({ id }) => id))).toEqual([
    ['11'],
    ['01', '00'],
  ])
  expect(total.map(({ id }) => id)).toEqual(['00', '01', '11'])
})

// Theme 3: 2000 leaves 320 in a tile of 1680 and the next stage ends at 581, so 432 + 261 = 693.
// Theme 5: 1000 leaves 192 of 404, so 468 - 192 + 1 = 277. Thirteen items are below the limit of
// 14, and 1680 fills its tile exactly.
test.each([
  [3, 2000, 14, 693],
  [5, 1000, 8, 277],
  [3, 2000, 13, undefined],
  [3, 1680, 14, undefined],
])('theme %i, a way of %i px with %i items', (theme, way, items, padding) => {
  const layout = themeLayouts[theme]!
  expect(calcPadding(layout, { items, width: 375, height: way + layout.paddingTop + layout.paddingBottom })).toBe(
    padding,
  )
})

test('Chinese numerals', () => {
  expect([0, 1, 10, 15, 20, 100, 105, 110, 1010].map(numberToChinese)).toEqual([
    '',
    '一',
    '十',
    '十五',
    '二十',
    '一百',
    '一百零五',
    '一百一十',
    '一千零一十',
  ])
  expect(() => numberToChinese(-1)).toThrow('请输入自然数')
})
