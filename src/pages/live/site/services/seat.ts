/*
 * Connects a script in the browser to one live room and looks after the member's camera and
 * microphone. `takeSeat` opens the socket, passes news and calls on to its listener and returns
 * the means to send, to handle devices and to leave. The functions after it draw the film or a
 * page into a place of the document and empty it again.
 */
import { io } from 'socket.io-client'
import type { RoomCall, RoomNews, Speaker } from '../../shared/roomLine.types'

/**
 * Thrown by `send` as it came from the room. A caught value without `errorCode` is other trouble,
 * such as a timeout.
 */
export interface Refusal {
  errorCode: string
  message: string
}
export interface SeatListener {
  news: (news: RoomNews) => void
  call: (call: RoomCall) => void
  connected: (isOn: boolean) => void
}
type Devices = Pick<Speaker, 'hasCamera' | 'hasMicrophone'>
/**
 * Milliseconds that `send` waits for an answer.
 */
const PATIENCE = 6000

/** A place in one of the site's live rooms: what all stand-ins for the live services speak with each other through. */
export function takeSeat({ room, ticket }: { room: string; ticket: string }, listener: SeatListener) {
  const lang = document.documentElement.lang.startsWith('en') ? 'en' : 'zh_cn'
  const query = new URLSearchParams({ room, lang, token: ticket })
  // With `forceNew` each seat has a connection of its own, so leaving one doesn't end another.
  const socket = io(`${location.origin}/live-room?${query}`, {
    path: '/api/v1/ws',
    transports: ['websocket'],
    forceNew: true,
  })
  const isOurs = (told: { room: string }) => told.room === room
  socket.on('news', (news: RoomNews & { room: string }) => isOurs(news) && listener.news(news))
  socket.on('call', (call: RoomCall & { room: string }) => isOurs(call) && listener.call(call))
  socket.on('connect', () => listener.connected(true))
  socket.on('disconnect', () => listener.connected(false))
  socket.on('connect_error', () => listener.connected(false))

  let stream: MediaStream | undefined
  const closeDevices = () => {
    stream?.getTracks().forEach((track) => track.stop())
    stream = undefined
  }
  /** Rejects with the refusal, or with nothing when no answer came. */
  async function send(name: string, data?: unknown): Promise<void> {
    // Resolves with what the room hands to its `answer` callback, so null is success.
    const refusal = await (socket.timeout(PATIENCE).emitWithAck(name, data) as Promise<Refusal | null>)
    if (refusal) throw refusal
  }
  return {
    send,
    /** Shows the member to themselves in the place; a phone without a camera can still speak. */
    async openDevices(place: HTMLElement | null): Promise<Devices> {
      const media = navigator.mediaDevices
      const own = await media
        .getUserMedia({ audio: true, video: true })
        .catch(() => media.getUserMedia({ audio: true }))
      // The member may have left while the browser was asking for permission; the new tracks would
      // then keep running with nobody to stop them. `active` stays true while the socket tries to
      // reconnect, so a short loss doesn't end up here.
      if (!socket.active) {
        own.getTracks().forEach((track) => track.stop())
        throw new Error('left the room')
      }
      closeDevices()
      stream = own
      const video = Object.assign(document.createElement('video'), {
        srcObject: own,
        muted: true,
        autoplay: true,
        playsInline: true,
      })
      place?.replaceChildren(video)
      return { hasCamera: own.getVideoTracks().length > 0, hasMicrophone: true }
    },
    turn({ hasCamera, hasMicrophone }: Devices): void {
      // A disabled track can be enabled again without asking anew; a stopped one can't.
      stream?.getVideoTracks().forEach((track) => (track.enabled = hasCamera))
      stream?.getAudioTracks().forEach((track) => (track.enabled = hasMicrophone))
    },
    closeDevices,
    leave(): void {
      closeDevices()
      // Disconnecting an open socket fires 'disconnect' too, so the listener still hears
      // `connected(false)`.
      socket.disconnect()
    },
  }
}
export type Seat = ReturnType<typeof takeSeat>

const fileAt = (path: string) => `${location.origin}/files/${path}`

/** The sample film is the live picture: everybody sees the same second. */
export function drawStream(
  place: Element | null,
  path: string,
  more: Partial<HTMLVideoElement> = {},
): HTMLVideoElement {
  const video = Object.assign(document.createElement('video'), {
    playsInline: true,
    loop: true,
    ...more,
    src: fileAt(path),
  })
  // The length is known only from here on. At second 1,000,000 a film of 60 seconds starts at 40,
  // in every browser whose clock agrees.
  video.onloadedmetadata = () => (video.currentTime = (Date.now() / 1000) % video.duration)
  place?.replaceChildren(video)
  return video
}
export function drawPage(place: Element | null, path: string): void {
  place?.replaceChildren(Object.assign(document.createElement('img'), { src: fileAt(path), alt: '' }))
}
/** Ends what plays in a place, its transfer included. */
export function clear(place: Element | null | undefined): void {
  for (const video of place?.querySelectorAll('video') ?? []) {
    video.pause()
    video.removeAttribute('src')
    video.load()
  }
  place?.replaceChildren()
}
/** Lines travel as markup at the second service. */
export const toMarkup = (text: string): string =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')
/**
 * Undoes `toMarkup` and drops tags, keeping the text inside them.
 */
export const toText = (markup: string): string =>
  new DOMParser().parseFromString(markup, 'text/html').body.textContent ?? ''
