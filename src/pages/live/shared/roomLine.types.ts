/** What a live room tells and takes, whichever service runs it: each service gets an adapter that speaks this. */
export interface Gift {
  id: string
  name: string
  picture: string
  /** One of the company's own, not of the service's. */
  isOwn?: boolean
}
export type StageRole = 'host' | 'assistant' | 'guest'
export interface TalkEntry {
  /** Made by whoever writes: a line that is sent again keeps it. */
  id: string
  memberId: string
  name: string
  text: string
  /** Seconds. */
  time: number
  /** Something that the room says, not a member. */
  isNotice?: boolean
  /** Who writes from the stage. */
  role?: StageRole
  /** Address of the writer's picture, where the service has them. */
  portrait?: string
  /** Addresses. */
  pictures?: string[]
  gift?: Gift
  answers?: {
    name: string
    text: string
    /** Seconds, or the time of day as the service writes it. */
    time: number | string
    role?: StageRole
    /** Only the asker sees it. */ isPrivate?: boolean
  }[]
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
  /** The host takes no gifts. */
  hasNoGifts?: boolean
  /** Who changed it. */
  by?: string
  /** The member may not write; or nobody may. */
  isMuted?: boolean
  isAllMuted?: boolean
  /** The same for questions, where the service tells them apart. */
  isAskingMuted?: boolean
  isAllAskingMuted?: boolean
  speakers?: Speaker[]
  /** Picture of the page that the host shows. */
  page?: string
  isOver?: boolean
  /** What the host took back: single lines, or everything of one member. */
  withdrawn?: { ids?: string[]; memberId?: string }
  announcement?: string
  /** The member is on the microphone. */
  isSpeaking?: boolean
  /** Streams of those who speak take the player's place. */
  isCallIn?: boolean
  /** Own camera and microphone. */
  devices?: Pick<Speaker, 'hasCamera' | 'hasMicrophone'>
}
export type RoomCall =
  | { kind: 'invited' | 'leave' | 'share' | 'collect' }
  /** By the host, or by the service itself. */
  | { kind: 'kickedOut'; isByHost?: boolean }
  | { kind: 'signIn'; id: string; seconds: number; title: string }
  | { kind: 'tip'; text: string }
  /** The service lets nobody in, or not this member. */
  | { kind: 'refused'; code: number; text: string }

export interface RoomListener {
  news: (news: RoomNews) => void
  call: (call: RoomCall) => void
  connected: (isConnected: boolean) => void
  /** No more once the member has left: nothing is opened for them then, and nothing of the next room is touched. */
  isHere: () => boolean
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
  /** Where the service has gifts. */
  getGifts?: () => Promise<Gift[]>
  sendGift?: (id: string) => Promise<void>
  /** The service draws over the page, and has a button for the collection there. */
  showCollected?: (isCollected: boolean, tip: string) => void
  /** The documents take the place of the picture. */
  showDocuments?: (isOn: boolean) => void
  /** Ends everything at once: connection, player, camera and microphone. */
  leave: () => void
}

/** Code of the failure when the phone gives no microphone. */
export const NO_DEVICE = 90403

/** Elements of the room page that the services draw into, by id. */
export const PLACES = {
  player: 'eVhallVideo',
  documents: 'eVhallDocument',
  host: 'remoteStreamHost',
  inserted: 'remoteInsertStreamHost',
  guests: 'vhall-remote-list',
  own: 'vhall-stream-local',
} as const
