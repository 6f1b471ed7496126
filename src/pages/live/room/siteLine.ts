/*
 * Joins a room over a websocket and wraps it as a RoomLine: news, calls and the state of the
 * connection flow to the listener, and what the member does goes out as events that wait for an
 * acknowledgement. The line is returned before the connection stands; the listener hears of that
 * through connected().
 */
import type { Socket } from 'socket.io-client'
import { currentLanguage } from '@/common/i18n/i18n'
import { bareToken } from '@/common/platform/token'
import { RequestFailure } from '@/common/request/failure'
import { settings } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { RoomCall, RoomLine, RoomListener, RoomNews } from '../shared/roomLine.types'

const PATIENCE = 8000

/** The room that the platform's own site keeps. */
export async function joinSiteRoom(id: string, listener: RoomListener): Promise<RoomLine> {
  const { io } = await import('socket.io-client')
  const query = new URLSearchParams({ room: id, lang: currentLanguage(), token: bareToken(useLoginStore().authorization) ?? '' })
  // Each join gets a connection of its own, so leaving one room can't close a connection that
  // another uses.
  const socket: Socket = io(`${settings().global.hostName}/live-room?${query}`, { path: '/api/v1/ws', transports: ['websocket'], forceNew: true })
  const isOurs = ({ room }: { room: string }) => room === id
  socket.on('news', (news: RoomNews & { room: string }) => isOurs(news) && listener.news(news))
  socket.on('call', (call: RoomCall & { room: string }) => isOurs(call) && listener.call(call))
  socket.on('connect', () => listener.connected(true))
  socket.on('disconnect', () => listener.connected(false))
  socket.on('connect_error', () => listener.connected(false))

  // No acknowledgement within 8000 ms becomes a failure with code 0. An acknowledgement of null
  // means accepted; a refusal is thrown with code 422.
  async function send(name: string, data?: unknown): Promise<void> {
    const refusal = await (socket.timeout(PATIENCE).emitWithAck(name, data) as Promise<{ errorCode: string; message: string } | null>).catch(() => {
      throw new RequestFailure(0, {}, 'no answer from the room')
    })
    if (refusal) throw new RequestFailure(422, refusal, refusal.message)
  }
  return {
    say: (entry) => send('say', entry),
    ask: (entry) => send('ask', entry),
    applyForMic: (isOn) => send('applyForMic', isOn),
    answerInvitation: (isAccepted) => send('answerInvitation', isAccepted),
    setDevices: (devices) => send('setDevices', devices),
    hangUp: () => send('hangUp'),
    signIn: (signId) => send('signIn', signId),
    // A socket closed from this side doesn't try to connect again.
    leave: () => void socket.disconnect(),
  }
}
