/*
 * Drives the adapters for both services with a fake phone, a fake socket and fake timers. `start`
 * creates an adapter whose callbacks write lines into `told`; the tests then play the service
 * through `Socket.last` and the microphone through `recorder`, and compare the lines. `wait` also
 * lets pending promises settle, so it has to come before the socket or recorder is used.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { createVoiceConversionAdapter } from './createVoiceConversionAdapter'
import { SPEECH_LIMITS } from './VoiceConversionAdapter'

interface Recorder {
  successCb: (frame: ArrayBuffer) => void
}
/**
 * The codes that the phone reports one after another: 3 is allowed, 0 is still asking.
 */
let permission: number[]
let recorder: Recorder | undefined
/**
 * Stopping delivers an empty frame, which the adapter takes as the end of the recording: only then
 * does it join the frames and tell the service.
 */
const phone = vi.fn((name: string, value?: unknown) => {
  if (name === 'checkRecordPermission')
    for (const code of permission) (value as { successCb: (code: number) => void }).successCb(code)
  if (name === 'startRecord') recorder = value as Recorder
  if (name === 'stopRecord') recorder?.successCb(new ArrayBuffer(0))
  return Promise.resolve()
})

class Socket {
  /**
   * The adapter compares `readyState` with this before it sends sound.
   */
  static OPEN = 1
  static last: Socket | undefined
  readyState = 0
  sent: unknown[] = []
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: () => void
  constructor(readonly url: string) {
    Socket.last = this
  }
  /**
   * Notes a message by its header's name, or whole if it has none, and a frame by its length.
   * Sending on a socket that isn't open throws.
   */
  send(data: unknown) {
    if (this.readyState !== 1) throw new Error('not open')
    this.sent.push(typeof data === 'string' ? (JSON.parse(data).header?.name ?? data) : (data as Uint8Array).length)
  }
  open() {
    this.readyState = 1
    this.onopen?.()
  }
  /**
   * Calls `onclose` at once, also when the adapter itself closes the socket; by then its recording
   * is over, so no second ending is told.
   */
  close() {
    this.readyState = 3
    this.onclose?.()
  }
  say(...messages: object[]) {
    for (const message of messages) this.onmessage?.({ data: JSON.stringify(message) })
  }
}
const ali = (name: string, index?: number, result?: string) => ({ header: { name }, payload: { index, result } })
/**
 * The inner `data` is JSON text within the JSON message, so it is encoded twice.
 */
const iflytek = (w: string, type: number, ls = false) => ({
  action: 'result',
  data: JSON.stringify({ cn: { st: { type, rt: [{ ws: [{ cw: [{ w }] }] }] } }, ls }),
})

const told: string[] = []
/**
 * Details that are objects are noted by name alone.
 */
const note =
  (name: string) =>
  (detail?: unknown): void =>
    void told.push(typeof detail === 'object' ? name : `${name} ${String(detail)}`)
const start = (type: number, url = 'wss://speech') =>
  createVoiceConversionAdapter({
    wsData: { type, url, appKey: 'a' },
    authRefuse: () => told.push('refused'),
    recordStart: note('start'),
    recordEnd: ({ resultText, pcmBuffer }) => told.push(`${resultText} ${pcmBuffer.length}`),
    recordError: (_kind, _detail, { resultText, pcmBuffer }) => told.push(`error ${resultText} ${pcmBuffer.length}`),
  })

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Socket)
  serveActions({ callHandler: () => Promise.resolve({ callHandler: phone as never }) })
  permission = [3]
  recorder = Socket.last = undefined
  told.length = 0
  phone.mockClear()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
/**
 * With 0 no time passes, but promises that are due still settle.
 */
const wait = (ms = 0) => vi.advanceTimersByTimeAsync(ms)

test.each([
  [
    4,
    () => {
      Socket.last!.say(ali('TranscriptionStarted'))
    },
    [ali('SentenceBegin', 3), ali('SentenceEnd', 2, '二。'), ali('TranscriptionResultChanged', 1, '一，')],
    ali('TranscriptionCompleted'),
    ['StartTranscription', 4, 'StopTranscription'],
  ],
  [1, () => undefined, [iflytek('一，', 0), iflytek('不', 1)], iflytek('二。', 0, true), [4, '{"end": true}']],
])('service %i writes along, in order, with the whole recording', async (type, ready, heard, last, sent) => {
  const adapter = start(type)
  await wait()
  Socket.last!.open()
  // Only what is said from then on is heard.
  expect(told.includes('start recording')).toBe(type === 1)
  // Service 4 has to announce itself before there is a recorder; service 1 needs nothing more.
  ready()
  await wait()
  recorder!.successCb(new ArrayBuffer(4))
  // Service 4 sends its sentences out of order, 3, 2, 1. Service 1 sends "不" as a draft, which the
  // final "二。" then replaces.
  Socket.last!.say(...heard)
  adapter.stopTranscription()
  await wait()
  // The failure arrives after the end and must add no line. The 4 in the expected text is the
  // length of the one frame.
  Socket.last!.say(last, ali('TaskFailed'))
  expect(told).toEqual(['start nativeReady', 'start WSReady', 'start recording', '一，二。 4'])
  expect(Socket.last).toMatchObject({ sent, readyState: 3 })
})

test('cancelled before the socket is open: nothing is recorded, nothing is told', async () => {
  const adapter = start(1)
  await wait()
  adapter.cancelTranscription()
  Socket.last!.open()
  // Longer than all the limits together, so a timer left running would show.
  await wait(60_000)
  expect(told).toEqual(['start nativeReady'])
  expect(recorder).toBeUndefined()
})

// Code 2 is neither allowed nor asking, so off iOS the adapter waits out the refusal limit. In
// "error  0" the text between the spaces is empty and the recording has no bytes.
test.each([
  ['refused, and Android says no more', [0, 2], SPEECH_LIMITS.refusal, ['refused']],
  ['asked, then allowed', [0, 3], 0, ['start nativeReady']],
  ['the service never answers', [3], SPEECH_LIMITS.opening, ['start nativeReady', 'error  0']],
])('%s', async (_, codes, ms, expected) => {
  permission = codes
  start(4)
  await wait(ms)
  expect(told).toEqual(expected)
})

test('without an address nothing is recorded', async () => {
  start(4, '')
  await wait()
  // The permission comes first, so "nativeReady" is told; the missing address then throws and ends
  // in `authRefuse`.
  expect(told).toEqual(['start nativeReady', 'refused'])
})

test.each([
  [1, [iflytek('一，', 0), iflytek('二', 1)]],
  [4, [ali('TranscriptionStarted'), ali('SentenceEnd', 1, '一，'), ali('TranscriptionResultChanged', 2, '二')]],
])('service %i breaks off after the last word: what was said until then comes along', async (type, messages) => {
  const adapter = start(type)
  await wait()
  Socket.last!.open()
  Socket.last!.say(...messages)
  await wait()
  recorder!.successCb(new ArrayBuffer(4))
  // The empty frame ends the recording here, so the adapter is waiting for the text when the
  // socket closes.
  adapter.stopTranscription()
  await wait()
  Socket.last!.close()
  // The first three lines are the start stages. Both the finished and the unfinished words are
  // kept.
  expect(told.slice(3)).toEqual(['error 一，二 4'])
})
