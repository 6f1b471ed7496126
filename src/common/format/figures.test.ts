/*
 * Pins the helpers for counts, sums, paging, labels and durations to fixed inputs and results,
 * including empty and unreadable input. They are called directly, without a page around them. The
 * short counts also depend on the current language, which the tests share and which is therefore
 * set back after each one.
 */
import { afterEach, expect, test } from 'vitest'
import { setLanguage, textsFor } from '@/common/i18n/i18n'
import { shareType } from './business'
import { typeToText } from './dictionaries'
import { formatSecondsToHours } from './durations'
import {
  add,
  arabia_to_chinese,
  bytesToSize,
  clac,
  divide,
  formatScore,
  multiply,
  numberWithUnit,
  subtract,
} from './numbers'
import { checkoutLength, getUrlParam, isFirstTime } from './paging'
import { twoDigits } from './time'

afterEach(() => setLanguage('zh_cn'))

// Counts are cut, not rounded: 15690 is 15 tenths of 万, so 1.5万, and 156 tenths of a thousand, so
// 15.6K. Below 10000 both languages write the plain number, and texts that are no numbers come
// back unchanged.
test.each([
  [0, '0', '0'],
  [null, '0', '0'],
  [9999, '9999', '9999'],
  ['12345', '1.2万', '12.3K'],
  [15_690, '1.5万', '15.6K'],
  [2.5, '2.5', '2.5'],
  [230_000_000, '2.3亿', '230M'],
  ['-', '-', '-'],
  ['999999+', '999999+', '999999+'],
])('%s as a short count', async (figure, chinese, english) => {
  expect(numberWithUnit(figure)).toBe(chinese)
  await setLanguage('en')
  expect(numberWithUnit(figure)).toBe(english)
})

test('ratings and sizes', () => {
  expect([85, 100, 0, undefined].map(formatScore)).toEqual(['8.5', '10.0', '0.0', '0.0'])
  // 1024 ** 5 would need a sixth unit, so the step stops at TB and the figure grows to 1024
  // instead.
  expect([0, 900, 1536, 5 * 1024 ** 2, 1024 ** 5, 'x'].map(bytesToSize)).toEqual([
    '0 B',
    '900 B',
    '1.5 KB',
    '5 MB',
    '1024 TB',
    '0 B',
  ])
})

test('sums in two places, and numbers as Chinese writes them', () => {
  // 1.005 * 100 falls just below 100.5 in floating point, hence 1 and not 1.01. Division by zero
  // and an unknown operator both give 0.
  const sums = [clac('+', 0.1, 0.2), clac('/', 1, 3), clac('*', 1.005, 1), clac('/', 1, 0), clac('%', 1, 3)]
  expect(sums).toEqual([0.3, 0.33, 1, 0, 0])
  // 1e10 has eleven digits, one more than there are units, and gives an empty text; "x" gives
  // undefined.
  const numbers = [0, 10, 110, 1001, 10_010, 12_345, 100_000, 1e8, 1e8 + 1, 1e9, '1,000', 3.7, 1e10, 'x']
  expect(numbers.map(arabia_to_chinese)).toEqual(
    ['', '十', '一百一十', '一千零一', '一万零一十', '一万二千三百四十五', '十万'].concat(
      ['一亿', '一亿零一', '十亿', '一千', '三', ''],
      [undefined as never],
    ),
  )
})

test('decimals are reckoned exactly', () => {
  // 1e-7 prints with an exponent, so its seven places come from there and not from a decimal
  // point.
  expect([add(0.1, 0.2), add(2.5, 0.125), add(1e-7, 1), subtract(0.3, 0.1)]).toEqual([0.3, 2.625, 1.0000001, 0.2])
  expect([multiply(0.1, 0.2), multiply(4.35, 100), divide(0.3, 0.1), divide(4.35, 1.5)]).toEqual([0.02, 435, 3, 2.9])
})

test('how a list goes on', () => {
  expect(checkoutLength(0)(0)).toEqual({ statusLoad: 'notDatas', loadMoreNot: true })
  // The total comes first, then the records at hand. Only a total of 0 changes the status; a
  // complete list shows in `loadMoreNot` alone.
  expect(checkoutLength(25)(20)).toEqual({ statusLoad: 'loading', loadMoreNot: false })
  expect(checkoutLength(20)(20)).toEqual({ statusLoad: 'loading', loadMoreNot: true })
})

test.each([
  ['id', 'https://a.test/#/x?id=7&name=%E8%AF%BE', '7'],
  ['name', 'https://a.test/#/x?id=7&name=%E8%AF%BE', '课'],
  ['token', '/x?token=a+b/c==', 'a+b/c=='],
  ['discount', '/x?discount=50%', '50%'],
  ['id', '/x?a=1?id=7', null],
  ['id', '/x', null],
])('%s of %s', (name, url, value) => expect(getUrlParam(name, url)).toBe(value))

// States 1, 2 and 4 count as begun, 0 and 3 don't.
test('the first section counts as begun by its state', () => {
  const chapters = (finishStatus: number) => [{ courseChapterSections: [{ id: '7', finishStatus }] }]
  expect([0, 1, 2, 3, 4].map((state) => isFirstTime(chapters(state), '7'))).toEqual([true, false, false, true, false])
  expect(isFirstTime([], '7') && isFirstTime(undefined, '7') && isFirstTime(chapters(2), '8')).toBe(true)
})

test('labels', async () => {
  await textsFor('')
  expect(shareType()[7]).toBe('【APP】')
  expect(shareType()[12]).toBeUndefined()
  expect([
    typeToText(5, 'coinTradeType'),
    typeToText('2', 'coinType'),
    typeToText(9, 'coinTradeType'),
    typeToText(1),
  ]).toEqual(['退款 ', '支出', '', ''])
})

// Hours appear from 3600 on and never turn into days: 90061 is 25 hours, 1 minute and 1 second.
test.each([
  [0, '00:00'],
  [59, '00:59'],
  [3599, '59:59'],
  [3600, '01:00:00'],
  [90061, '25:01:01'],
])('%i seconds read %s', (seconds, text) => {
  expect(formatSecondsToHours(seconds)).toBe(text)
})
test('two digits', () => expect([twoDigits(7), twoDigits(123)]).toEqual(['07', '123']))
