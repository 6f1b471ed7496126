/*
 * Checks the pure helpers of the activity list: colours, percentages and counts of a card, and the
 * fields and defaults of its search. Nothing is mounted; the one preparation is loading the texts,
 * which withCount and the labels of dates need.
 */
import { beforeAll, expect, test } from 'vitest'
import { textsFor } from '@/common/i18n/i18n'
import { percentOf, tintOf } from './cardLooks'
import { getDefaultSearch, searchFields, withCount } from './searchFields'

beforeAll(() => textsFor(''))

test('states and progress', () => {
  // With status5 the full 255 becomes 25.5, rounded to 26 or 1A; with status6 the given 80 is 128,
  // so 12.8 becomes 13 or 0D.
  expect([tintOf('#1890FF', 'status5'), tintOf('#1890FF80', 'status6'), tintOf('#1890FF', 'status1')]).toEqual([
    '#1890FF1A',
    '#1890FF0D',
    '#1890FF',
  ])
  expect([0.456, 1.5, '', 'x', undefined, -1].map(percentOf)).toEqual([46, 100, 0, '--', '--', 0])
  expect([withCount('a', 120), withCount('a', 99), withCount('a', 0)]).toEqual(['a（99+）', 'a（99）', 'a'])
})

test('an option searches for what its rules say, a range of dates for two values', () => {
  const kind = {
    id: 'kind',
    currentType: 'drop',
    label: 'Kind',
    objectList: [
      {
        label: 'new',
        value: 1,
        default: true,
        rules: {
          subCriteria: [
            {
              subCriteria: [
                { code: 'state', rightValue: '1' },
                { code: 'end', operator: 'isNull' },
              ],
            },
          ],
        },
      },
    ],
  }
  expect(getDefaultSearch([kind], true)).toEqual({ kind: 'new', state: '1', end: 'thereMustUploadNull' })
  // For a page interface the count is looked up by the option's value, and no rules come along.
  expect(searchFields(kind, false, { 1: 3 })[0]!.options).toEqual([{ value: '1', text: 'new（3）', sets: undefined }])
  const dates = { id: 'd', currentType: 'dateRange', queryLeftCode: 'from', queryRightCode: 'to', label: 'D' }
  expect(searchFields(dates, false, undefined).map(({ key, isRange }) => [key, isRange])).toEqual([
    ['from', undefined],
    ['to', undefined],
  ])
  expect(searchFields(dates, true, undefined)).toMatchObject([{ key: 'd', isRange: true, kind: 'time' }])
})
