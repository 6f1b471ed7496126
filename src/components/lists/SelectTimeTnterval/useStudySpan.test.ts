/*
 * Checks which service answers for each choice of span, and how picked days change it, on a clock
 * set to a given day. `open` sets the time and the archive's settings before it calls
 * `useStudySpan`, which works out its first range at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useStudySpan, type StudySpan } from './useStudySpan'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** At noon in the servers' time zone. */
const noon = (day: string) => Date.parse(`${day}T12:00:00+08:00`)
function open(today: string, archivedUntil?: string) {
  vi.setSystemTime(noon(today))
  useSysStore().settingData = {
    archiverSwitch: archivedUntil ? 1 : 0,
    archiverTime: archivedUntil ? noon(archivedUntil) : 0,
  }
  return useStudySpan()
}
const daysOf = ({ selectStartTimeObj, selectEndTimeObj }: StudySpan) => [
  selectStartTimeObj.englishTime,
  selectEndTimeObj.englishTime,
]

test.each([
  ['2026-07-01', undefined, ['live', 'live', 'live'], '2024-12-31'],
  ['2026-07-01', '2025-03-10', ['live', 'live', 'archive'], '2025-03-10'],
  ['2026-07-01', '2025-12-31', ['live', 'none', 'archive'], '2025-12-31'],
  ['2026-07-01', '2026-02-28', ['live', 'none', 'archive'], '2026-02-28'],
  ['2027-01-01', '2026-02-28', ['live', 'live', 'archive'], '2026-02-28'],
])('on %s, archived until %s, the three choices are answered by %s', (today, archivedUntil, sources, end) => {
  const { span, choose } = open(today, archivedUntil)
  expect(
    [1, 2, 3].map((preset) => {
      choose(preset)
      // 'none' stands for last year when the archive holds all of it: archived until 2025-12-31 it
      // does, until 2025-03-10 it doesn't.
      return span.value.isArchiver ? 'archive' : span.value.fileThisYear ? 'none' : 'live'
    }),
  ).toEqual(sources)
  // The loop ends on choice 3, so these are its days; without an archive it ends before last year
  // begins.
  expect(daysOf(span.value)).toEqual(['1970-01-01', end])
})

test('a picked day belongs to the same service; one on the wrong side changes nothing', () => {
  const { span, chosen, bounds, choose, pick } = open('2026-07-01', '2025-03-10')
  choose(3)
  // Start and end may fall on the same day; picking keeps the preset, so the archive still answers
  // although no choice stands out.
  expect(pick('start', '2025-03-10')).toBe(true)
  expect([span.value.isArchiver, ...daysOf(span.value), chosen.value]).toEqual([
    true,
    '2025-03-10',
    '2025-03-10',
    undefined,
  ])
  expect(pick('end', '2025-03-09')).toBe(false)
  expect(daysOf(span.value)[1]).toBe('2025-03-10')
  expect(bounds.value.max).toBe('2025-03-10')
})
