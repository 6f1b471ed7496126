import type { Socket } from 'socket.io-client'
import { settings } from '@/common/settings/site'
import { bareToken } from '@/common/platform/token'

export interface ExamChannelCallbacks {
  /** Hand the paper in now. */
  submitPaper: () => void
  /** The attempt's end moves; `now` is the server's clock, where it tells it. */
  timeExpand: (milliseconds: number, now?: number) => void
  /** The member has opened the exam on another device. */
  mutipleClientLogin: () => void
  resume: (milliseconds: number, now?: number) => void
}

const BEAT = 10_000
const QUIET = 5000
const MINUTE = 60_000
/** The server closed the line on purpose and takes the phone back. */
const TRY_AGAIN = 1013
/** A server that closes each line at once isn't asked without a pause. */
const PAUSE = 3000

let socket: Socket | undefined
let beat: ReturnType<typeof setInterval> | undefined
/** Turns with each connect and disconnect: a library that loads late opens nothing for a page that has gone. */
let turn = 0

/** "10#1735…": an amount, and the server's clock. */
const read = (payload: unknown) => {
  const [amount = '', now] = String(payload ?? '').split('#')
  return { amount: Number.parseInt(amount.split('_').pop() ?? '', 10) || 0, now: Number(now) || undefined }
}

/** The exam service's line to the phone while the member answers: one for the whole app. */
export const examChannel = {
  async connect({ id, auth }: { id: string; auth: string }, callbacks: ExamChannelCallbacks): Promise<void> {
    examChannel.disconnect()
    const own = turn
    const { io } = await import('socket.io-client')
    if (own !== turn) return
    const query = new URLSearchParams({ examId: id, token: bareToken(auth) ?? '' })
    const line = io(`${settings().global.hostName}/regular-exam?${query}`, {
      path: '/api/v1/ws',
      transports: ['websocket'],
      forceNew: true,
    })
    socket = line
    let lastSend = 0
    const send = (data: object = {}) => {
      lastSend = Date.now()
      line.send({
        headers: auth ? { Authorization: auth } : {},
        url: '',
        id: String(lastSend),
        data: { examId: id, ...data },
      })
    }
    line.on('connect', () => {
      send()
      clearInterval(beat)
      beat = setInterval(() => {
        if (Date.now() - lastSend > QUIET) send({ PING: 'PING' })
      }, BEAT)
    })
    line.on('disconnect', (reason, details) => {
      if (Number((details as { type?: unknown } | undefined)?.type) !== TRY_AGAIN && reason !== 'io server disconnect')
        return
      setTimeout(() => void (line === socket && line.connect()), PAUSE)
    })
    line.on('message', (event: { type?: number | string; data?: unknown; payload?: unknown }) => {
      if (event?.data === 'PANG' || line !== socket) return
      switch (Number(event?.type)) {
        case 1000:
          return callbacks.submitPaper()
        case 1022:
          return callbacks.mutipleClientLogin()
        case 1001: {
          const { amount, now } = read((event.payload as { timeExpand?: string } | undefined)?.timeExpand)
          return callbacks.timeExpand(amount * MINUTE, now)
        }
        case 1104: {
          const { amount, now } = read(event.payload)
          return callbacks.resume(amount * 1000, now)
        }
      }
    })
  },
  disconnect(): void {
    turn++
    clearInterval(beat)
    socket?.disconnect()
    socket = undefined
  },
}
