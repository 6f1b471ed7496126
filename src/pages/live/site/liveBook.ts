/*
 * Keeps the live rooms in memory and holds the acts of a host. `makeLiveBook` fills the map from
 * the company's catalogue and the sample lives, and the site's routes then change those same room
 * objects in place. An act of the host writes to the room first and then emits, so whoever joins
 * later reads the same state that those present were told. News goes to the place of a room, a
 * call to a single member.
 */
import type { Company, Member } from '~/local/site/company'
import { fromNow } from '~/local/site/clock'
import type { RoomCall, RoomNews, Speaker, TalkEntry } from '../shared/roomLine.types'
import { sampleLives } from './sampleLives'
import { sampleTalk } from './sampleTalk'

export interface BookedRoom {
  id: string
  service: 'gensee' | 'vhall'
  /**
   * 1 is a live that hasn't begun, 2 one that runs, 3 one that is over. Starting moves 1 to 2, and
   * ending sets 3.
   */
  status: number
  startTime: number
  minutes: number
  /**
   * Withdrawing an entry puts a new array here, so read it from the room each time and don't hold
   * on to it. The same goes for questions and speakers.
   */
  chat: TalkEntry[]
  questions: TalkEntry[]
  speakers: Speaker[]
  isAskingOpen: boolean
  isMicOpen: boolean
  hasNoGifts?: boolean
  isAllMuted: boolean
  /**
   * Member ids. Kept apart from `isAllMuted`, so lifting the mute for everybody leaves these
   * members muted.
   */
  muted: Set<string>
  /** Sockets of the members who are here. */
  here: Map<string, string>
  handsUp: Set<string>
  invited: Set<string>
  /**
   * By member id, so there is one rating for each member.
   */
  scores: Map<string, number>
  subscribed: Set<string>
  signedIn: Set<string>
  /** Of rooms that stand in no catalogue; `more` goes out with the record. */
  about?: { name: string; description: string; cover: string; more?: object }
  /** What it is about: lives on the same name each other. */
  topic?: keyof Company['topics']
  /** Who had been there before the site was started. */
  visitors?: number
  announcement?: string
  /** Members whom the host has sent away. */
  banned?: Set<string>
  /** Somebody sits at the host's desk until then; without a host, whoever raises a hand is invited. */
  hostedUntil?: number
}
export type LiveBook = Map<string, BookedRoom>

const HOUR = 3_600_000

export type RoomBasics = Pick<
  BookedRoom,
  'id' | 'service' | 'status' | 'startTime' | 'minutes' | 'about' | 'visitors' | 'topic'
>
/**
 * Makes new sets and maps on every call, so no two rooms share one.
 */
export const makeRoom = (basics: RoomBasics): BookedRoom => ({
  ...basics,
  chat: [],
  questions: [],
  speakers: [],
  isAskingOpen: true,
  isMicOpen: true,
  isAllMuted: false,
  muted: new Set(),
  here: new Map(),
  handsUp: new Set(),
  invited: new Set(),
  scores: new Map(),
  subscribed: new Set(),
  signedIn: new Set(),
})

export function makeLiveBook({ lives, liveClasses, members }: Company): LiveBook {
  // `startsIn` is in hours from now, and below zero for a live that has begun: -0.5 with 90
  // minutes began half an hour ago and has about an hour left.
  const rooms: [
    id: string,
    service: 'gensee' | 'vhall',
    status: number,
    startsIn: number,
    minutes: number,
    topic: BookedRoom['topic'],
  ][] = [
    [liveClasses.excel.id, 'gensee', 2, -0.5, 90, 'digital'],
    [liveClasses.drawing.id, 'gensee', 1, 95, 60, 'digital'],
    [lives.strategy.id, 'vhall', 2, -0.25, 90, 'leadership'],
    [lives.robots.id, 'vhall', 3, -50, 45, 'lean'],
  ]
  // The position gives the earlier visitors: 60, 94, 128 and 162.
  const known = rooms.map(([id, service, status, startsIn, minutes, topic], n) =>
    makeRoom({
      id,
      service,
      status,
      minutes,
      topic,
      startTime: fromNow(startsIn * HOUR, HOUR / 4),
      visitors: 60 + n * 34,
    }),
  )
  // Lives that run already get some talk, dated from their start. It needs the finished room,
  // hence a step of its own.
  for (const room of known) if (room.status === 2) room.chat.push(...sampleTalk(members, room.startTime))
  // Should a sample live have the id of a catalogue room, the sample would win, as the later entry
  // replaces the earlier one.
  return new Map([...known, ...sampleLives().map(makeRoom)].map((room) => [room.id, room]))
}

/** The same on every page that names a live. */
export const timesOf = (room?: BookedRoom) =>
  room && { startTime: room.startTime, endTime: room.startTime + room.minutes * 60_000 }

/** Addresses of the members' pictures, as the second service was told them. */
export const makePortraits = () => new Map<string, string>()

/** Name, description and cover of a room. */
export const aboutOf = ({ lives, liveClasses }: Company, { id, about }: BookedRoom): NonNullable<BookedRoom['about']> =>
  about ?? [...Object.values(lives), ...Object.values(liveClasses)].find((thing) => thing.id === id)!

/**
 * The role opens any room. Without it, the member has to be the one named in the room's own
 * `about`, which catalogue rooms don't have.
 */
export const isHostOf = ({ about }: BookedRoom, { id, roles }: Member): boolean =>
  roles.includes('lecturer') || (about?.more as { memberId?: string } | undefined)?.memberId === id

/**
 * `to` is either a place made by `placeOf` or the id of a member.
 */
export type Emit = (namespace: string, event: string, data: unknown, to?: string) => void
export const NAMESPACE = '/live-room'
export const placeOf = (id: string): string => `live ${id}`
/**
 * The room's id is spread in last, so the news can't replace it.
 */
export const tellRoom = (emit: Emit, { id }: BookedRoom, news: RoomNews): void =>
  emit(NAMESPACE, 'news', { ...news, room: id }, placeOf(id))
export const callMember = (emit: Emit, { id }: BookedRoom, memberId: string, call: RoomCall): void =>
  emit(NAMESPACE, 'call', { ...call, room: id }, memberId)

/** What the host does in a console of their own; the site's tests do it for them. */
export const hostOf = (emit: Emit, room: BookedRoom) => ({
  answer(questionId: string, name: string, text: string): void {
    // Builds new entries instead of changing the old ones. An unknown id leaves the list as it
    // was, and the news then carries no questions.
    room.questions = room.questions.map((entry) =>
      entry.id === questionId
        ? { ...entry, answers: [...(entry.answers ?? []), { name, text, time: Math.floor(Date.now() / 1000) }] }
        : entry,
    )
    // Sends just the question that was answered, not the whole list, so the receiver has to merge
    // it by id.
    tellRoom(emit, room, { questions: room.questions.filter(({ id }) => id === questionId) })
  },
  // `by` goes out with the news but isn't kept in the room.
  openQuestions(isAskingOpen: boolean, by?: string): void {
    room.isAskingOpen = isAskingOpen
    tellRoom(emit, room, { isAskingOpen, by })
  },
  openMic(isMicOpen: boolean): void {
    room.isMicOpen = isMicOpen
    tellRoom(emit, room, { isMicOpen })
  },
  takeGifts(isOn: boolean): void {
    // Kept the other way round, so that a room where nobody has touched the switch takes gifts.
    room.hasNoGifts = !isOn
    tellRoom(emit, room, { hasNoGifts: !isOn })
  },
  muteAll(isAllMuted: boolean): void {
    room.isAllMuted = isAllMuted
    tellRoom(emit, room, { isAllMuted })
  },
  announce(announcement: string): void {
    room.announcement = announcement
    tellRoom(emit, room, { announcement })
  },
  withdraw(id: string): void {
    room.chat = room.chat.filter((entry) => entry.id !== id)
    // The ids are enough here: the entry itself is gone from the room by now.
    tellRoom(emit, room, { withdrawn: { ids: [id] } })
  },
  endSpeaking(memberId: string): void {
    room.speakers = room.speakers.filter(({ id }) => id !== memberId)
    tellRoom(emit, room, { speakers: room.speakers })
  },
  // The ban is what counts later on: both ways to enter a room look it up before they give a
  // ticket. The call merely tells the member's page.
  sendAway(memberId: string): void {
    ;(room.banned ??= new Set()).add(memberId)
    callMember(emit, room, memberId, { kind: 'kickedOut' })
  },
  mute(memberId: string, isMuted: boolean): void {
    room.muted[isMuted ? 'add' : 'delete'](memberId)
    // Sent to the member alone; the rest of the room isn't told who is muted.
    emit(NAMESPACE, 'news', { room: room.id, isMuted }, memberId)
  },
  invite(memberId: string): void {
    room.invited.add(memberId)
    callMember(emit, room, memberId, { kind: 'invited' })
  },
  askToSignIn: (signIn: { id: string; seconds: number; title: string }): void => {
    // The set keeps a member with two open pages from being called on twice by this loop.
    for (const memberId of new Set(room.here.values())) callMember(emit, room, memberId, { kind: 'signIn', ...signIn })
  },
  end(): void {
    // The speakers are cleared in the room as well as in the news, so someone who looks in
    // afterwards finds nobody on air.
    room.status = 3
    room.speakers = []
    tellRoom(emit, room, { isOver: true, speakers: [] })
  },
})
