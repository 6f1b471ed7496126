/*
 * Checks line breaking, leading and drag limits as plain arithmetic, with a made-up letter width
 * in place of a canvas.
 */
import { expect, test } from 'vitest'
import { clampPlace, halfLeading, isShown, wrapText } from './coverText'

/**
 * Ten per code point, so an emoji counts once; width 31 takes three characters, as a fourth would
 * make 40.
 */
const measure = (text: string) => [...text].length * 10

test('lines are measured from their own start and never break inside a character', () => {
  expect(wrapText('一二三四五六七', 31, measure)).toEqual(['一二三', '四五六', '七'])
  expect(wrapText('ab😀cd', 31, measure)).toEqual(['ab😀', 'cd'])
  expect([wrapText('', 31, measure), wrapText('一', 5, measure)]).toEqual([[], ['一']])
})

// 1.5 × 20 is 30, leaving 10 to halve; a bare 0 is a length, not a factor.
test.each([
  ['1.5', 20, 5],
  ['0', 20, -10],
  ['30px', 20, 5],
  [undefined, 20, 0],
])('line height %s of letters of %i: %i above', (height, size, leading) => {
  expect(halfLeading(height, size)).toBe(leading)
})

test('a part of a dragged area stays on the cover; an area is shown while its switch says so', () => {
  // 20% of 100 keeps 20, so places run from -80 to 300.
  expect([-500, 50, 900].map((place) => clampPlace(place, 100, 320, '20%'))).toEqual([-80, 50, 300])
  expect([-500, 900].map((place) => clampPlace(place, 100, 320))).toEqual([-100, 320])
  const area = { code: 'a', showConfig: { code: 'isOn', on: 1 } }
  expect([isShown(area, { isOn: '1' }), isShown(area, { isOn: '0' }), isShown({ code: 'a' }, {})]).toEqual([
    true,
    false,
    true,
  ])
})
