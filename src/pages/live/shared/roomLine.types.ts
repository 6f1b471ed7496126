/** What a live room tells and takes, whichever service runs it: each service gets an adapter that speaks this. */
export interface TalkEntry {
  /** Made by whoever writes: a line that is sent again keeps it. */
  id: string
  memberId: string
  name: string
  text: string
  /** Seconds. */
  time: number
  isHost?: boolean
  answers?: { name: string; text: string; time: number }[]
}
export interface Speaker {
  id: string
  name: string
  hasCamera: boolean
  hasMicrophone: boolean
}

/** What has changed in the room; everything when the member comes in, or comes back. Entries are told apart by id. */
export interface RoomNews {
  /** Address of the picture and sound. */
  stream?: string
  chat?: TalkEntry[]
  questions?: TalkEntry[]
  people?: number
  /** The host takes questions, and requests to speak. */
  isAskingOpen?: boolean
  isMicOpen?: boolean
  /** The member may not write; or nobody may. */
  isMuted?: boolean
  isAllMuted?: boolean
  speakers?: Speaker[]
  /** Picture of the page that the host shows. */
  page?: string
  isOver?: boolean
}
export type RoomCall = { kind: 'invited' | 'kickedOut' } | { kind: 'signIn'; id: string; seconds: number; title: string }

export interface RoomListener {
  news: (news: RoomNews) => void
  call: (call: RoomCall) => void
  connected: (isConnected: boolean) => void
}

/** Each call settles when the service has taken it, and rejects like a request. */
export interface RoomLine {
  say: (entry: Pick<TalkEntry, 'id' | 'text'>) => Promise<void>
  ask: (entry: Pick<TalkEntry, 'id' | 'text'>) => Promise<void>
  applyForMic: (isOn: boolean) => Promise<void>
  answerInvitation: (isAccepted: boolean) => Promise<void>
  setDevices: (devices: Pick<Speaker, 'hasCamera' | 'hasMicrophone'>) => Promise<void>
  hangUp: () => Promise<void>
  signIn: (id: string) => Promise<void>
  leave: () => void
}
