import type { Company } from '~/local/site/company'
import type { RoomCall, RoomNews, Speaker, TalkEntry } from '../shared/roomLine.types'

export interface BookedRoom {
  id: string
  service: 'gensee' | 'vhall'
  status: number
  startTime: number
  minutes: number
  chat: TalkEntry[]
  questions: TalkEntry[]
  speakers: Speaker[]
  isAskingOpen: boolean
  isMicOpen: boolean
  isAllMuted: boolean
  muted: Set<string>
  /** Sockets of the members who are here. */
  here: Map<string, string>
  handsUp: Set<string>
  invited: Set<string>
  scores: Map<string, number>
  subscribed: Set<string>
  signedIn: Set<string>
}
export type LiveBook = Map<string, BookedRoom>

const HOUR = 3_600_000

export function makeLiveBook({ lives, liveClasses }: Company): LiveBook {
  const rooms: [id: string, service: 'gensee' | 'vhall', status: number, startsIn: number, minutes: number][] = [
    [liveClasses.excel.id, 'gensee', 2, -0.5, 90], [liveClasses.drawing.id, 'gensee', 1, 90, 60],
    [lives.strategy.id, 'vhall', 2, -0.25, 90], [lives.robots.id, 'vhall', 3, -50, 45],
  ]
  return new Map(rooms.map(([id, service, status, startsIn, minutes]) => [id, {
    id, service, status, minutes, startTime: Date.now() + startsIn * HOUR, chat: [], questions: [], speakers: [], isAskingOpen: true, isMicOpen: true, isAllMuted: false,
    muted: new Set(), here: new Map(), handsUp: new Set(), invited: new Set(), scores: new Map(), subscribed: new Set(), signedIn: new Set(),
  }]))
}

export type Emit = (namespace: string, event: string, data: unknown, to?: string) => void
export const NAMESPACE = '/live-room'
export const placeOf = (id: string): string => `live ${id}`
export const tellRoom = (emit: Emit, { id }: BookedRoom, news: RoomNews): void => emit(NAMESPACE, 'news', { ...news, room: id }, placeOf(id))
export const callMember = (emit: Emit, { id }: BookedRoom, memberId: string, call: RoomCall): void => emit(NAMESPACE, 'call', { ...call, room: id }, memberId)

/** What the host does in a console of their own; the site's tests do it for them. */
export const hostOf = (emit: Emit, room: BookedRoom) => ({
  answer(questionId: string, name: string, text: string): void {
    room.questions = room.questions.map((entry) => (entry.id === questionId ? { ...entry, answers: [...entry.answers ?? [], { name, text, time: Math.floor(Date.now() / 1000) }] } : entry))
    tellRoom(emit, room, { questions: room.questions.filter(({ id }) => id === questionId) })
  },
  openQuestions(isAskingOpen: boolean): void {
    room.isAskingOpen = isAskingOpen
    tellRoom(emit, room, { isAskingOpen })
  },
  mute(memberId: string, isMuted: boolean): void {
    room.muted[isMuted ? 'add' : 'delete'](memberId)
    emit(NAMESPACE, 'news', { room: room.id, isMuted }, memberId)
  },
  invite(memberId: string): void {
    room.invited.add(memberId)
    callMember(emit, room, memberId, { kind: 'invited' })
  },
  askToSignIn: (signIn: { id: string; seconds: number; title: string }): void => {
    for (const memberId of new Set(room.here.values())) callMember(emit, room, memberId, { kind: 'signIn', ...signIn })
  },
  end(): void {
    room.status = 3
    room.speakers = []
    tellRoom(emit, room, { isOver: true, speakers: [] })
  },
})
