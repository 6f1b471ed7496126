import type { Company, Member, Thing } from './company'
import type { GuestCall } from './types'

const BEGAN = Date.now()
/** Who has registered since the site started brought nothing along. */
export const isNewcomer = (member?: Member): boolean => (member?.createTime ?? 0) >= BEGAN

/** What members brought along from before the site started, by their ids. Each is made when it is first asked for. */
export const makeHistories = <T>(company: Company) => ({ company, known: new Map<string, T[]>() })

export function historyOf<T>(
  { state }: Pick<GuestCall, 'state'>,
  name: string,
  memberId: string,
  make: (member: Member, place: number, company: Company) => T[],
): T[] {
  const { company, known } = state(name, makeHistories<T>)
  const place = company.members.findIndex(({ id }) => id === memberId)
  if (!known.has(memberId))
    known.set(
      memberId,
      place < 0 || isNewcomer(company.members[place]) ? [] : make(company.members[place]!, place, company),
    )
  return known.get(memberId)!
}

/** What everybody finished before this app, and has gone back to since. */
export const finishedBefore = ({ courses }: Company): Thing[] => [courses.english, courses.talk, courses.machine]
