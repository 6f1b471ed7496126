/*
 * Checks which service answers for each span of study time, and which days can be picked. The
 * clock is faked, as the spans depend on today.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useStudySpan } from './useStudySpan'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** At noon in the servers' time zone. */
const noon = (day: string) => Date.parse(`${day}T12:00:00+08:00`)
/**
 * The clock and the settings must be set before `useStudySpan`, which reckons its first range at
 * once. Without an archive both settings are 0.
 */
function open(today: string, archivedUntil?: string) {
  vi.setSystemTime(noon(today))
  useSysStore().settingData = { archiverSwitch: archivedUntil ? 1 : 0, archiverTime: archivedUntil ? noon(archivedUntil) : 0 }
  return useStudySpan()
}

// The third row has all of 2025 in the archive, so last year is answered by none. In the fourth,
// last year is 2026, archived only until February, so it stays live.
test.each([
  ['2026-07-01', undefined, ['live', 'live', 'live'], '2024-12-31'],
  ['2026-07-01', '2025-03-10', ['live', 'live', 'archive'], '2025-03-10'],
  ['2026-07-01', '2026-02-28', ['live', 'none', 'archive'], '2026-02-28'],
  ['2027-01-01', '2026-02-28', ['live', 'live', 'archive'], '2026-02-28'],
])('on %s, archived until %s, the three choices are answered by %s', (today, archivedUntil, sources, end) => {
  const span = open(today, archivedUntil)
  expect([1, 2, 3].map((preset) => {
    span.choose(preset)
    return span.source.value
  })).toEqual(sources)
  // The range of choice 3, the last one made above.
  expect(span.days.value).toEqual({ start: '1970-01-01', end })
})

test('a picked day belongs to the same service; one on the wrong side changes nothing', () => {
  const span = open('2026-07-01', '2025-03-10')
  span.choose(3)
  expect(span.pick('start', '2025-03-10')).toBe(true)
  expect([span.source.value, span.query.value, span.chosen.value]).toEqual(['archive', { startTime: '20250310', endTime: '20250310' }, undefined])
  expect(span.pick('end', '2025-03-09')).toBe(false)
  expect(span.days.value.end).toBe('2025-03-10')
  expect(span.bounds.value.max).toBe('2025-03-10')
})
