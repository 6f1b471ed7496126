import type { Company } from '~/local/site/company'
import { picturePath } from '~/local/site/pictures'
import { fromNow, bilingual, makeId, type SiteCall } from '~/local/site/types'
import { type BookedRoom, type LiveBook, makeLiveBook, makeRoom } from './liveBook'

/** A live that a member has applied for. */
export interface OwnLive {
  id: string
  memberId: string
  service: 'gensee' | 'vhall'
  /** As it was sent; `startTime` is always there. */
  form: Record<string, unknown> & { subject: string; startTime: number }
  /** The company has to agree. */
  isAsked: boolean
  /** When its room is ready, or the company answers. */
  due: number
  /** The company's reason against it. */
  refusal?: string
}

const HOUR = 3_600_000
/** One that stands already, so that there is something to manage. */
function firstLive({ members }: Company): OwnLive {
  const form = bilingual(
    {
      startTime: fromNow(20 * HOUR),
      estimateDuration: 45,
      planNumber: 30,
      shareScope: 2,
      liveMode: 1,
      coverPath: picturePath('wrench'),
    },
    {
      subject: ['换刀演示：只要三分钟', 'Changing a Tool in Three Minutes'],
      desc: ['现场演示，欢迎提问。', 'Live from the line. Bring your questions.'],
    },
  )
  return { id: makeId('own live', 0), memberId: members[0]!.id, service: 'vhall', form, isAsked: false, due: 0 }
}

export const makeOwnLives = (company: Company) => ({
  lives: new Map([firstLive(company)].map((live) => [live.id, live])),
  /** Also of those that were withdrawn: an id is given once. */
  count: 1,
  /** Milliseconds until a room is made, and until the company has read an application; tests are in more of a hurry. */
  making: 3000,
  reading: 20_000,
  /** Departments whose lives must be agreed to. */
  askedOf: new Set(['sales']),
})
export type OwnLives = ReturnType<typeof makeOwnLives>

export const WAITING = 4
export const REFUSED = 5
export const IN_THE_MAKING = 0
const MOST_PEOPLE = 1000

/** How far it has come: once it is due its room stands in the book, or it has been refused. */
export function statusOf(live: OwnLive, rooms: LiveBook): number {
  const room = rooms.get(live.id)
  if (room) return room.status
  if (live.refusal) return REFUSED
  if (Date.now() < live.due) return live.isAsked ? WAITING : IN_THE_MAKING
  if (live.isAsked && Number(live.form.planNumber) > MOST_PEOPLE) {
    live.refusal = 'people'
    return REFUSED
  }
  rooms.set(
    live.id,
    makeRoom({
      id: live.id,
      service: live.service,
      status: 1,
      startTime: live.form.startTime,
      minutes: Number(live.form.estimateDuration),
      about: aboutLive(live),
    }),
  )
  return 1
}

/** All rooms; the members' own lives that are due by now have theirs. */
export function roomsNow({ state }: Pick<SiteCall, 'state'>): LiveBook {
  const book = state('live rooms', makeLiveBook)
  for (const live of state('own lives', makeOwnLives).lives.values()) statusOf(live, book)
  return book
}
/** Some are found by their link alone. */
export const isListed = ({ about }: BookedRoom): boolean =>
  (about?.more as { isDisplaySystem?: number } | undefined)?.isDisplaySystem !== 0

export const aboutLive = ({ form, memberId }: OwnLive) => ({
  // Read when they are asked for: texts of the company follow the member's language.
  get name() {
    return form.subject
  },
  get description() {
    return String(form.genseeDesc ?? form.desc ?? '')
  },
  cover: String(form.coverPath ?? ''),
  more: {
    memberId,
    viewPerson: form.viewPerson,
    viewPersonExternal: form.viewPersonExternal,
    isDisplaySystem: form.isDisplaySystem,
  },
})

export const needsAnswer = ({ askedOf }: OwnLives, company: Company, organizationId: string): boolean =>
  askedOf.has(company.organizations.find(({ id }) => id === organizationId)?.code ?? '')
