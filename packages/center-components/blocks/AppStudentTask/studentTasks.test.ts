import { expect, test } from 'vitest'
import { kindsOf, typeQuery } from './studentTasks'

test.each([
  [['1', '6'], false, '1,6,19,20,12'],
  [['6', '8'], false, '6,8,19,20,12,13'],
  [['16', '19'], false, '16,19'],
  [['8'], true, '8,13'],
])(
  'the kinds %j (new duty group: %s) are asked for as %s, and the settings stay as stored',
  (type, isNewDutyGroup, query) => {
    const stored = [...type]
    expect(typeQuery(kindsOf({ type, isNewDutyGroup }))).toBe(query)
    expect(type).toEqual(stored)
  },
)
