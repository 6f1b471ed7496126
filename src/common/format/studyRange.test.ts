/*
 * Checks how the three presets divide time between this year, last year and the archive. The clock
 * stands still on the last day of 2026, and the archive's end comes from the store, so both must
 * be set before a range is asked for.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createPinia, setActivePinia } from 'pinia'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { getDate, isLastYearArchived, transformEnd } from './studyRange'

// A new store for each test keeps one case's archive settings out of the next.
beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers({ now: new Date('2026-12-31T10:00:00+08:00') })
})
afterEach(() => void vi.useRealTimers())

const days = (preset: number) => {
  const { startTimeObject, endTimeObject } = getDate(preset)
  return `${startTimeObject.englishTest} ${endTimeObject.englishTest}`
}

// With an archive up to 2025-03-10, last year starts on 03-11. Once it reaches into 2026, last
// year is wholly archived and preset 2 shows the full year again.
test.each([
  [
    'nothing is archived',
    undefined,
    ['2026-01-01 2026-12-31', '2025-01-01 2025-12-31', '1970-01-01 2024-12-31'],
    false,
  ],
  [
    'the archive ends this year',
    '2026-02-10',
    ['2026-01-01 2026-12-31', '2025-01-01 2025-12-31', '1970-01-01 2026-02-10'],
    true,
  ],
  [
    'the archive ends last year',
    '2025-03-10',
    ['2026-01-01 2026-12-31', '2025-03-11 2025-12-31', '1970-01-01 2025-03-10'],
    false,
  ],
  [
    'the archive is older',
    '2023-03-10',
    ['2026-01-01 2026-12-31', '2025-01-01 2025-12-31', '1970-01-01 2023-03-10'],
    false,
  ],
])('%s', (_name, until, ranges, isWhole) => {
  if (until) useSysStore().settingData = { archiverSwitch: 1, archiverTime: Date.parse(`${until}T12:00:00+08:00`) }
  expect([1, 2, 3].map(days)).toEqual(ranges)
  expect(isLastYearArchived()).toBe(isWhole)
})

test('settings and year are read at each call', () => {
  expect(days(1)).toBe('2026-01-01 2026-12-31')
  vi.setSystemTime(new Date('2027-01-01T10:00:00+08:00'))
  expect(days(1)).toBe('2027-01-01 2027-01-01')
  // A day ends one millisecond before the next midnight at +08:00.
  expect(transformEnd('2024-05-31').timeString).toBe(Date.parse('2024-06-01T00:00:00+08:00') - 1)
})
