import { serverDay, ZONE } from '@/common/clock'
import { t } from '@/common/i18n/i18n'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** One end of a range; no limit: empty texts and no time. */
export interface StudyDay {
  /** "2026-05-31" */
  englishTest: string
  /** Year and month with their words. */
  chinaTest: string
  /** Start or last millisecond of the day in the servers' time zone. */
  timeString: number | ''
}
export interface StudyTimeRange {
  startTimeObject: StudyDay
  endTimeObject: StudyDay
}

const DAY = 24 * 3_600_000
const NONE: StudyDay = { englishTest: '', chinaTest: '', timeString: '' }

function dayOf(day: string, offset: number): StudyDay {
  const [year, month] = day.split('-')
  return day
    ? {
        englishTest: day,
        chinaTest: `${year}${t('mrl.105087')}${month}${t('mrl.105148')}`,
        timeString: Date.parse(`${day}T00:00:00Z`) + offset,
      }
    : NONE
}
export const transformStart = (day: string): StudyDay => dayOf(day, -ZONE)
export const transformEnd = (day: string): StudyDay => dayOf(day, DAY - ZONE - 1)

/** Study is archived up to this time; 0 while the company archives nothing. */
function archivedUntil(): number {
  const { archiverSwitch, archiverTime } = useSysStore()
  return archiverSwitch === 1 ? archiverTime : 0
}
const thisYear = () => Number(serverDay().slice(0, 4))
const startOf = (year: number) => Date.UTC(year, 0, 1) - ZONE

/** No day of last year lies after the archive's end. */
export const isLastYearArchived = (): boolean => archivedUntil() + DAY >= startOf(thisYear())

/** 1 this year, 2 last year, 3 what lies before or is archived. */
export function getDate(preset?: unknown): StudyTimeRange {
  const range = Number(preset) || 1
  const year = thisYear()
  const until = archivedUntil()
  const [from, to] = (
    {
      1: [`${year}-01-01`, serverDay()],
      2: [
        until >= startOf(year - 1) && !isLastYearArchived() ? serverDay(until + DAY) : `${year - 1}-01-01`,
        `${year - 1}-12-31`,
      ],
      3: ['1970-01-01', until ? serverDay(until) : `${year - 2}-12-31`],
    } as Record<number, [string, string]>
  )[range] ?? ['', '']
  return { startTimeObject: transformStart(from), endTimeObject: transformEnd(to) }
}
