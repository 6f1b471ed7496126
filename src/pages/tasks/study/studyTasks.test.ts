/*
 * Checks the pure helpers behind the study list: which kinds are offered and asked for, how counts
 * are joined, and where periods begin and end.
 */
import { expect, test } from 'vitest'
import { timeUntil } from '@/common/format/shownTimes'
import { countOf } from '../shared/typeMenu'
import { spanOf } from './periods'
import { kindsAtFirst, kindsChosen, studyKinds } from './studyMenu'

/**
 * Marks 14 and 15 as switchable. In the second case below `type` names 14 but not 15, so 14 stays
 * and 15 goes, while 16, 19 and 20 remain.
 */
const option = JSON.stringify([{ value: 14 }, { value: 15 }])

test.each([
  ['nothing said', {}, 17, ''],
  [
    'kinds named, two of the optional ones switchable',
    { type: ['1', '2', '14'], option },
    ['0', '1', '2', '14', '16', '19', '20'],
    '1,2,14,16,19,20',
  ],
  ['one of a pair named, as a text', { type: '6,8' }, ['0', '8,13', '6,12'], '8,13,6,12'],
  [
    'an option that is no list',
    { type: '1', option: '{}' },
    ['0', '1', '14', '15', '16', '19', '20'],
    '1,14,15,16,19,20',
  ],
  ['a damaged option', { type: '1', option: '[{' }, ['0', '1', '14', '15', '16', '19', '20'], '1,14,15,16,19,20'],
])('%s', (_, params, offered, first) => {
  const kinds = studyKinds(params)
  // A number stands for the length alone: 12 base kinds and 5 optional ones make 17.
  expect(typeof offered === 'number' ? kinds.length : kinds).toEqual(offered)
  expect(kindsAtFirst(params, kinds)).toBe(first)
})

test('all kinds chosen by hand end with a comma; the archive has its own', () => {
  expect(kindsChosen('0', ['0', '8,13', '1'])).toBe('8,13,1,')
  expect(kindsChosen('1', ['0', '8,13', '1'])).toBe('1')
  expect(studyKinds({ type: '19' }, true)).toEqual(['0', '8,13', '1', '2', '3', '7'])
})

// 30 and 40 give 70; 60 and 50 exceed 99 and are capped, as is 100 alone; a kind without a count
// gives 0.
test('kinds that share an entry are counted together', () => {
  expect([
    countOf('8,13', { 8: 30, 13: 40 }),
    countOf('8,13', { 8: 60, 13: 50 }),
    countOf('1', { 1: 100 }),
    countOf('2', {}),
  ]).toEqual([70, '99+', '99+', 0])
})

// Months count from 1, and February covers the leap day of 2024.
test.each([
  [{ year: 2024, month: 9 }, '2024-09-01 00:00:00', '2024-09-30 23:59:59'],
  [{ year: 2024, month: 2 }, '2024-02-01 00:00:00', '2024-02-29 23:59:59'],
  [{ year: 2024 }, '2024-01-01 00:00:00', '2024-12-31 23:59:59'],
])('the period %o', (period, from, to) => {
  expect(spanOf(period)).toEqual({ queryTimeStart: new Date(from).getTime(), queryTimeEnd: new Date(to).getTime() })
})

// Half an hour short of a day is rounded up to 24. From exactly 24 hours the unit changes and the
// count is already 2, the same as for 47.
test.each([
  [23.5, 24, 'mrl.105241'],
  [24, 2, 'mrl.common.property.110401'],
  [47, 2, 'mrl.common.property.110401'],
])('%i hours away', (hours, count, unit) => {
  expect(timeUntil(hours * 3_600_000, 0)).toEqual({ count, unit })
})
