import { now as serverTime, serverDay } from '@/common/clock'
import { toDate } from '@/common/format/dates'

export interface Day {
  /** "2026-05-31" */ name: string
  on: boolean
}
const dayAfter = (date: Date, days: number) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)

/** Whole weeks from Sunday to Saturday around a span. Built from calendar dates: a day lasts 23 or 25 hours when clocks change. */
export function weeksAround(start: number, end: number, daysWithActivities: readonly string[]): Day[][] {
  const first = new Date(start)
  const last = new Date(Math.max(start, end))
  const from = dayAfter(first, -first.getDay())
  const to = dayAfter(last, 6 - last.getDay())
  const weeks: Day[][] = []
  for (let date = from; date <= to; date = dayAfter(date, 1)) {
    if (!date.getDay()) weeks.push([])
    const name = toDate(date)
    weeks[weeks.length - 1]!.push({ name, on: daysWithActivities.includes(name) })
  }
  return weeks
}
/** From the first to the last of these days; today where there is none. */
export function spanOf(days: readonly string[]): [start: number, end: number] {
  const times = days.map((day) => new Date(`${day}T00:00:00`).getTime())
  return times.length ? [Math.min(...times), Math.max(...times)] : [serverTime(), serverTime()]
}
export const today = (): string => serverDay()

/** Today while the class runs, else the next day with a programme, else its first. */
export function defaultDay(weeks: readonly Day[][], now = today()): string {
  const days = weeks.flat()
  const busy = days.filter(({ on }) => on)
  return (
    days.find(({ name }) => name === now)?.name ??
    (busy.find(({ name }) => name > now) ?? busy[0] ?? days[0])?.name ??
    now
  )
}
