/*
 * Drives followMicrophone against a scripted service and a bare page, and checks what it asks of
 * the service, tells the room and leaves in the page. start() registers the listeners, raise()
 * plays the service's events through them, and the news is merged into state. The clock is a fake
 * one, so a test has to advance it before a delayed step shows.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PLACES, type RoomNews } from '../../shared/roomLine.types'
import { followMicrophone } from './vhallMic'
import type { VhallSdk } from './vhallSdk.types'

const listeners: Record<string, (payload: unknown) => void> = {}
const raise = (event: string, payload?: unknown) => listeners[event]!(payload)
const done = () => vi.fn(() => Promise.resolve())
const interact = {
  useApplyMic: done(),
  userCancelApply: done(),
  userAgreeInvite: done(),
  refuseInviteConnect: done(),
  speakOff: done(),
  checkStartPush: done(),
  setDeviceStatus: done(),
  subscribe: vi.fn(),
  subscribeRemoteStream: vi.fn(),
  // Role 1 with stream type 2 is the host's own stream, shown in PLACES.host; 'me' becomes the
  // name by which the member's own stream is told apart.
  getMicData: () => ({
    joinInfo: { third_party_user_id: 'me' },
    remoteSpeakers: [{ streamId: 'h', streamType: 2, roleName: 1 }],
  }),
}
const sdk = {
  $on: (event: string, listener: (payload: never) => void) => (listeners[event] = listener as never),
  interact,
  player: { destroyPlayer: vi.fn() },
  config: { common: { no_delay_webinar: 0, webinarStatus: 1 } },
} as unknown as VhallSdk
let state: RoomNews
const start = () =>
  followMicrophone(
    sdk,
    sdk.$on,
    (news) => Object.assign(state, news),
    () => undefined,
  )

// Places are found by their id and news only adds to state, so both start anew; clearing the mocks
// drops their calls but keeps their answers.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  state = {}
  document.body.innerHTML = Object.values(PLACES)
    .map((id) => `<div id="${id}"></div>`)
    .join('')
})
afterEach(() => vi.useRealTimers())

test('camera and microphone switched off together both reach the service, and nothing does once the member is off the microphone', async () => {
  const line = start()
  line.setDevices({ hasCamera: false, hasMicrophone: false })
  await vi.advanceTimersByTimeAsync(300)
  expect(interact.setDeviceStatus.mock.calls).toEqual([
    ['video', false],
    ['audio', false],
  ])
  // Before the service has said anything: on, and quickly off again.
  for (const hasMicrophone of [true, false]) {
    // The camera already matches what was sent, so only the microphone gets a timer. The second
    // round is sent too, because the value sent is remembered without waiting for the service to
    // confirm it.
    line.setDevices({ hasCamera: false, hasMicrophone })
    await vi.advanceTimersByTimeAsync(300)
  }
  expect(interact.setDeviceStatus.mock.calls.slice(2)).toEqual([
    ['audio', true],
    ['audio', false],
  ])
  line.setDevices({ hasCamera: false, hasMicrophone: true })
  // The last change is still waiting out its 300 ms; the disconnect clears its timer, so the count
  // stays at 2 + 2 = 4.
  raise('vrtc_disconnect_success')
  await vi.advanceTimersByTimeAsync(1000)
  expect(interact.setDeviceStatus).toHaveBeenCalledTimes(4)
  expect(state).toMatchObject({ isSpeaking: false, isCallIn: false, devices: { hasCamera: true, hasMicrophone: true } })
})

test("on the microphone the host's stream takes the player's place, and each guest gets one tile", async () => {
  const line = start()
  raise('vrtc_connect_invite', { senderId: 'h' })
  line.answerInvitation(true)
  raise('mic_ready')
  await vi.advanceTimersByTimeAsync(0)
  for (let again = 0; again < 2; again++)
    raise('remoteAddStream', { streamInfo: { streamId: 'g', streamType: 2, videoMuted: true } })
  // Counted from the announcement, subscribing comes at 500 ms and sets the play timer to 1100 ms,
  // so a video added at 600 ms is still found.
  vi.advanceTimersByTime(600)
  expect(interact.subscribe).toHaveBeenCalledWith('h', PLACES.host)
  expect(interact.subscribeRemoteStream.mock.calls).toEqual([['g', 'stream-g']])
  // The service may leave it standing.
  const video = Object.assign(document.createElement('video'), { id: 'streamg', play: done() })
  document.getElementById('stream-g')!.append(video)
  await vi.advanceTimersByTimeAsync(600)
  raise('EVENT_STREAM_PLAYABORT', { data: { streamId: 'g' } })
  await vi.advanceTimersByTimeAsync(600)
  expect(video.play).toHaveBeenCalledTimes(2)
  expect(document.querySelectorAll('.guest.hidden')).toHaveLength(1)
  raise('remoteRemoveStream', { stream: { streamId: 'g', streamType: 2 } })
  expect(document.querySelector('.guest')).toBeNull()
})

test('camera and microphone go off at once, and again when they only open after that', async () => {
  // Holds checkStartPush open, so that hanging up falls between asking for the devices and having
  // them.
  let open = () => undefined as void
  interact.checkStartPush.mockReturnValueOnce(new Promise((resolve) => (open = resolve)))
  const track = { stop: vi.fn() }
  const own = document.createElement('video')
  Object.defineProperty(own, 'srcObject', { value: { getTracks: () => [track] } })
  document.getElementById(PLACES.own)!.append(own)
  const line = start()
  raise('mic_ready')
  // A service that can't be reached.
  interact.speakOff.mockRejectedValueOnce(new Error('no network'))
  line.hangUp()
  expect(track.stop).toHaveBeenCalledTimes(1)
  // Entering goes on, finds the member's name gone and hangs up a second time before it reaches
  // the host's stream: two speakOff calls, no subscribe.
  open()
  await vi.advanceTimersByTimeAsync(1000)
  expect(interact.speakOff).toHaveBeenCalledTimes(2)
  expect(interact.subscribe).not.toHaveBeenCalled()
})
