import type { Socket } from 'socket.io-client'
import { settings } from '@/common/settings/site'

export interface StudySocketCallbacks {
  /** This phone must stop: the member studies on several. */
  multipleClientStudy: () => void
  /** Another device of the member studies. */
  otherClientStudy: () => void
  /** As many members study as may. */
  studyCountOver: () => void
}

const messages: Record<number, keyof StudySocketCallbacks | undefined> = {
  1002: 'multipleClientStudy',
  1003: 'otherClientStudy',
  1004: 'studyCountOver',
}

let current: Socket | undefined
/** Turns with every connect and disconnect, so that a library that loads late opens nothing for a page that has gone. */
let turn = 0

/** The study service's line to this phone: one at a time for the whole app. */
export const socketIo = {
  /** Tells afterwards whether somebody has connected or disconnected since. */
  watch(): () => boolean {
    const known = turn
    return () => turn !== known
  },
  /** `auth`: the bare token, or the header's form of it. */
  async connect({ auth }: { auth: string }, callbacks: StudySocketCallbacks): Promise<void> {
    socketIo.disconnect()
    const isOver = socketIo.watch()
    const { io } = await import('socket.io-client')
    if (isOver()) return
    const token = encodeURIComponent(auth.replace('Bearer__', ''))
    // A shared connection would keep the token of whoever opened it.
    const socket = io(`${settings().global.hostName}/course-study?token=${token}`, {
      transports: ['websocket'],
      path: '/api/v1/ws',
      forceNew: true,
    })
    current = socket
    socket.on('message', ({ type }: { type: number }) => {
      const name = messages[type]
      if (name && socket === current) callbacks[name]()
    })
  },
  disconnect(): void {
    turn++
    current?.disconnect()
    current = undefined
  },
}
