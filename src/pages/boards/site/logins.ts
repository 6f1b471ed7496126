import { teamOf } from '@/pages/centre/site/team'
import { studiesOf } from '~/local/site/studies'
import { atHour, type Company, type Member, type SiteCall } from '~/local/site/types'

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

const HALF_A_YEAR = 180
/** How the company's members came and went in half a year. */
function makeLogins(company: Company): Visit[] {
  const visits: Visit[] = []
  company.members.forEach((member, n) => {
    for (let ago = 0; ago < HALF_A_YEAR; ago++) {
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
  return visits
}

/** Of the reader's team: all figures of the boards are counted from it, so they agree. What was studied is what members find on their own pages. */
export function visitsOf(call: SiteCall): Visit[] {
  const team = teamOf(call)
  const courses = Object.values(call.company.courses).map(({ id }) => id)
  return [
    ...call.state('boardLogins', makeLogins).filter(({ member }) => team.includes(member)),
    ...team.flatMap((member) =>
      studiesOf(call, member.id).map(({ courseId, time, seconds, onComputer }): Visit => ({
        member,
        ago: Math.max(0, Math.ceil((atHour(0, 0) - time) / DAY)),
        terminal: onComputer ? 'pc' : 'app',
        minutes: seconds / 60,
        course: courses.indexOf(courseId),
      })),
    ),
  ].filter(({ ago }) => ago < HALF_A_YEAR)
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
