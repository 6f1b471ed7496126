/*
 * Sets the clock to half past midnight on 1 June 2024 and checks what the date, duration,
 * countdown, span and plural helpers make of times around it. So close to midnight, calendar days
 * and steps of 24 hours give different answers. The language is shared state: tests that switch to
 * English rely on the hook after each test to bring Chinese back.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { setLanguage, t, textsFor } from '@/common/i18n/i18n'
import {
  countDownDateTime,
  dataTransformToChinese,
  dateMinute,
  dateMinuteTrend,
  dateMinuteTrendFilter,
  diffBeforeByDate,
  formatDate,
  getDayName,
  minuteTransformHour,
  minuteTransformHourNotNumber,
  toDate,
  yearMonthDay,
} from './dates'
import { asLabel, counted, daySpan, recentTime, timeSpan } from './shownTimes'
import { NSTimer } from './stopwatch'

beforeAll(() => textsFor(''))
// Months count from 0, so 5 is June. Timers are faked along with the clock, which lets the
// stopwatch run without real waiting.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 5, 1, 0, 30) }))
afterEach(async () => {
  vi.useRealTimers()
  await setLanguage('zh_cn')
})

// Covers single-digit months, milliseconds given as text and the ISO form. Empty and unreadable
// input both give an empty text.
test.each([
  ['2024-5-1 9:05', true, '2024.05.01 09:05'],
  ['2024-05-01 09:05:30', false, '2024-05-01 09:05'],
  [String(new Date(2024, 4, 1, 9, 5).getTime()), undefined, '2024-05-01 09:05'],
  ['2024-05-01T09:05:00', undefined, '2024-05-01 09:05'],
  ['', true, ''],
  ['soon', true, ''],
])('%s to the minute', (time, isDotted, text) => expect(dateMinute(time, isDotted)).toBe(text))

test('forms of a date', async () => {
  expect(toDate('2024/05/01 09:05', 'MM-DD HH:mm')).toBe('05-01 09:05')
  expect(formatDate()).toBe('2024.06.01')
  expect(formatDate('2024-05-01 09:05:07', 'Y/m/d H:i:s')).toBe('2024/05/01 09:05:07')
  expect(yearMonthDay('2024-05-01')).toBe('2024年5月1日')
  await setLanguage('en')
  expect(yearMonthDay('2024-05-01')).toBe('May 1, 2024')
})

// Only today and yesterday get a word; 2 June, though tomorrow, is written as a date. The form to
// the minute drops leading zeros from month and day, except where another year brings the full
// date.
test.each([
  ['2024-06-01 00:10:05', '今天00:10:05', '今天00:10'],
  ['2024-05-31 23:00:05', '昨天23:00:05', '昨天23:00'],
  ['2024-05-30 23:00:05', '05-30 23:00:05', '5-30 23:00'],
  ['2024-06-02 01:00:00', '06-02 01:00:00', '6-2 01:00'],
  ['2024-07-02 01:00:00', '07-02 01:00:00', '7-2 01:00'],
  ['2023-12-31 10:00:00', '2023-12-31 10:00:00', '2023-12-31 10:00'],
  ['', '', ''],
])('%s, seen on 1 June just after midnight', (time, toTheSecond, toTheMinute) => {
  expect(dataTransformToChinese(time)).toBe(toTheSecond)
  expect(dateMinuteTrend(time)).toBe(toTheMinute)
})

test('the compact form follows the language', async () => {
  const times = ['2024-06-01 00:10', '2024-05-30 23:00', '2023-12-31 10:00']
  expect(times.map((time) => dateMinuteTrendFilter(time, 1))).toEqual([
    '00:10',
    '5月30日 23:00',
    '2023年12月31日 10:00',
  ])
  expect(dateMinuteTrendFilter('2024-05-31 23:00')).toBe('昨天 23:00')
  await setLanguage('en')
  expect(times.map((time) => dateMinuteTrendFilter(time, 1))).toEqual(['00:10', '5/30 23:00', '2023/12/31 10:00'])
})

test('day words', () => {
  const days = [
    '2024-05-29',
    '2024-05-30 23:59',
    '2024-05-31',
    '2024-06-01 23:00',
    '2024-06-02',
    '2024-06-03',
    '2024-06-05',
  ]
  // Whole calendar days count, not hours: 30 May 23:59 is little more than 24 hours back, yet two
  // days ago.
  expect(days.map((day) => getDayName(day))).toEqual(['3天前', '2天前', '昨天', '今天', '明天', '后天', '4天后'])
  expect(getDayName('2024-05-29', true)).toBe(-3)
})

test('durations', async () => {
  // Both arguments are seconds and are added: 3600 + 1800 = 5400, an hour and a half.
  expect(minuteTransformHour(3600, 1800)).toBe('1小时30分钟')
  expect(minuteTransformHour()).toBe('0小时0分钟')
  // 36,000,000 seconds are 10,000 hours, which Chinese writes as 1万.
  expect(minuteTransformHour(36_000_000)).toBe('1万时0分钟')
  expect(minuteTransformHour(100, -1)).toBe(t('mrl.199418'))
  // An explicit undefined is told apart from no argument at all, which a default value alone
  // couldn't do.
  expect(minuteTransformHour(undefined)).toBe(t('mrl.199418'))
  expect(minuteTransformHour(Infinity)).toBe(t('mrl.1074071'))
  expect(minuteTransformHourNotNumber(1800)).toBe('30分钟')
  await setLanguage('en')
  expect(minuteTransformHourNotNumber(36_000_000)).not.toContain('万')
})

test('time left until a moment', () => {
  const seen = vi.fn()
  // From 1 June 00:30:00 this is 2 days, 3 hours and 5 minutes; the 59 seconds left over are
  // dropped.
  expect(diffBeforeByDate('2024-06-03 03:35:59')).toEqual([2, 3, 5])
  expect(countDownDateTime('2024-06-01 00:30:09', seen)).toBe(true)
  expect(seen).toHaveBeenCalledWith(0, 0, 0, 9)
  // Once the moment is reached the answer is false and the callback isn't called, so its count
  // stays at 1.
  expect(countDownDateTime('2024-06-01 00:30:00', seen)).toBe(false)
  expect(seen).toHaveBeenCalledTimes(1)
})

test('a new stopwatch stops the running one; a stopped one goes on from its count', () => {
  const first = vi.fn()
  const second = vi.fn()
  const running = new NSTimer(first, { minute: 59, second: 58 })
  running.start()
  vi.advanceTimersByTime(2000)
  expect(first).toHaveBeenLastCalledWith('01<small>:</small>00<small>:</small>00', { hour: 1, minute: 0, second: 0 })
  const other = new NSTimer(second)
  vi.advanceTimersByTime(5000)
  // Still the two ticks from before: creating the second stopwatch stops the first, even before
  // the second is started.
  expect(first).toHaveBeenCalledTimes(2)
  other.start()
  vi.advanceTimersByTime(2000)
  // Reset keeps the count: two seconds before it and one after make 3.
  other.Reset()
  other.start()
  vi.advanceTimersByTime(1000)
  other.stop()
  expect(second).toHaveBeenLastCalledWith('00<small>:</small>00<small>:</small>03', { hour: 0, minute: 0, second: 3 })
})

test('spans name the year only where it isn’t this one, and the day once where it is the same', () => {
  // Takes out word joiners and turns no-break spaces into plain ones, so that the expected texts
  // can be typed plainly.
  const said = (start: string, end: string) =>
    timeSpan(start, end)
      .replace(/\u2060/g, '')
      .replace(/\u00a0/g, ' ')
  expect(said('2024-12-22 11:00', '2024-12-22 17:00')).toBe('12月22日 11:00 – 17:00')
  expect(said('2024-12-22 11:00', '2025-01-03 17:00')).toBe('12月22日 11:00 – 2025年1月3日 17:00')
  expect(said('2023-12-22 11:00', '2024-01-03 17:00')).toBe('2023年12月22日 11:00 – 2024年1月3日 17:00')
  expect(said('2024-12-22 11:00', '')).toBe('12月22日 11:00')
  expect(said('', '2024-12-22 17:00')).toBe('– 12月22日 17:00')
  // The hours play no part here, so a span within one day reads like a single day without an end.
  expect(daySpan('2024-12-22 11:00', '2024-12-22 17:00')).toBe(daySpan('2024-12-22', ''))
})

test.each([
  ['2024-06-01 00:10', '今天 00:10'],
  ['2024-05-31 23:00', '昨天 23:00'],
  ['2024-05-30 23:00', '5月30日 23:00'],
  ['2024-06-02 01:00', '6月2日 01:00'],
  ['2023-12-31 10:00', '2023年12月31日 10:00'],
  [undefined, ''],
])('said at %s, seen on 1 June just after midnight', (time, text) => expect(recentTime(time)).toBe(text))

test('a unit as a label of its own', () =>
  expect([' class hours', '学时'].map(asLabel)).toEqual(['Class hours', '学时']))

test('one of a thing isn’t many in English', async () => {
  await setLanguage('en')
  // Only a whole 1 turns the word singular: neither the last digit of 11 nor the 1 after the point
  // in 2.1 does. The double space before "people" shrinks to one.
  expect(
    ['1 days ago', '11 days ago', '2.1 credits', '3 questions, 1 points', '1  people', '1 min'].map(counted),
  ).toEqual(['1 day ago', '11 days ago', '2.1 credits', '3 questions, 1 point', '1 person', '1 min'])
  // Of several words only the last changes, and "classes" loses "es", not just "s".
  expect(['1 class hours', '1 classes', '1 required items'].map(counted)).toEqual([
    '1 class hour',
    '1 class',
    '1 required item',
  ])
})
