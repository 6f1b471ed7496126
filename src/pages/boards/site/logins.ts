import { earlierStudies } from '~/local/site/studies'
import { atHour, type Company, type Member } from '~/local/site/types'

const DAY = 86_400_000
export const TERMINALS = ['pc', 'app', 'h5'] as const

export interface Visit {
  member: Member
  /** 0 today, 1 yesterday… */
  ago: number
  terminal: (typeof TERMINALS)[number]
  /** Minutes of study. */
  minutes: number
  /** Place among the courses. */
  course: number
}

/** Half a year of the company's members: all figures of the boards are counted from it, so they agree. What was studied is what members find on their own pages. */
export function makeLogins(company: Company): Visit[] {
  const visits: Visit[] = []
  company.members.forEach((member, n) => {
    for (let ago = 0; ago < 180; ago++) {
      // Everybody rests now and then, some more than others.
      const times = (n * 3 + ago * 5) % 4 === 3 ? 0 : ((n + ago) % 3) + (n % 5 === 0 ? 1 : 0)
      for (let time = 0; time < times; time++) {
        const mix = n * 7 + ago * 3 + time
        visits.push({
          member,
          ago,
          terminal: TERMINALS[mix % 5 < 2 ? 0 : mix % 5 < 4 ? 1 : 2]!,
          minutes: 0,
          course: mix % 8,
        })
      }
    }
  })
  company.members.forEach((member, n) => {
    for (const { time, seconds, onComputer } of earlierStudies(member, n, company)) {
      const ago = Math.ceil((atHour(0, 0) - time) / DAY)
      if (ago < 180)
        visits.push({
          member,
          ago,
          terminal: onComputer ? 'pc' : 'app',
          minutes: seconds / 60,
          course: (ago + n) % 8,
        })
    }
  })
  return visits
}

const stamp = (ago: number) => new Date(Date.now() + 8 * 3_600_000 - ago * DAY).toISOString()
/** "20260531" */
export const dayOf = (ago: number): string => stamp(ago).slice(0, 10).replace(/-/g, '')
/** "5-31" */
export const shortDay = (ago: number): string => {
  const [, month, day] = stamp(ago).slice(0, 10).split('-')
  return `${Number(month)}-${Number(day)}`
}
/** 202605 */
export const monthOf = (ago: number): number => Number(dayOf(ago).slice(0, 6))

export const countBy = <T>(list: readonly T[], keyOf: (item: T) => string | number): Map<string, number> =>
  list.reduce((counts, item) => {
    const key = String(keyOf(item))
    return counts.set(key, (counts.get(key) ?? 0) + 1)
  }, new Map<string, number>())
export const members = (visits: readonly Visit[]): number => new Set(visits.map(({ member }) => member.id)).size
export const hoursOf = (visits: readonly Visit[]): number =>
  Math.round(visits.reduce((sum, { minutes }) => sum + minutes, 0) / 6) / 10
