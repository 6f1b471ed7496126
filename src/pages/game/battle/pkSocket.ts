import { io, type Socket } from 'socket.io-client'

export const PkMessageType = {
  /** From the phone itself: the line stands, perhaps anew, and what was told before is lost. */
  ON_LINE: 0,
  USER_MATCH: 1005,
  USER_LEAVE: 1006,
  MATCH_AGAIN: 1007,
  OTHER_CLIENT_PK: 1008,
  ANSWER_TIME_UP: 1009,
  USER_MATCH_ACK: 1010,
  USER_RANDOM_MATCH_ROBOT: 1011,
  USER_RANDOM_MATCH_ANSWER: 1012,
  ANSWER_CURRENT_FINISH: 1013,
  AGAIN_MATCH_CANCEL: 1014,
  AGAIN_MATCH_SURE: 1015,
  RANDOM_MATCH_SEND: 1016,
  RANDOM_MATCH_ACK: 1017,
  EXAM_FINISH_RECORD: 1019,
} as const

/** What comes bears a `payload`, what is sent its fields beside the type. */
export interface PkSocketMessage {
  /** Arrives as a number or as text. */
  type: number | string
  payload?: unknown
  [field: string]: unknown
}
export type PkHandler = (message: PkSocketMessage) => void

let socket: Socket | undefined
let handler: PkHandler | undefined
const early: PkSocketMessage[] = []

/** The one line to the battles; each of their pages takes the messages over from the one before. */
export const pkSocket = {
  connect(address: string): void {
    socket = io(address, { path: '/api/v1/ws', transports: ['websocket'], forceNew: true })
    socket.on('message', (message: PkSocketMessage) => handler?.(message))
    socket.on('connect', () => handler?.({ type: PkMessageType.ON_LINE }))
  },
  /** A line is held, whether or not it stands at the moment. */
  isConnect: (): boolean => Boolean(socket),
  bind(next: PkHandler): void {
    handler = next
    early.splice(0).forEach(next)
  },
  /** For the page that binds next: who is faster answers before it stands. */
  keep: (message: PkSocketMessage): void => void early.push(message),
  /** 0 forgets the line without closing it; either way nobody listens to it any more. */
  close(disconnect: number | string = 1): void {
    const own = socket
    socket = handler = undefined
    early.length = 0
    own?.off()
    if (Number(disconnect) !== 0) own?.disconnect()
  },
  send(message: PkSocketMessage): void {
    if (!socket) return
    console.info('pk', message)
    socket.emit('message', message)
  },
}
