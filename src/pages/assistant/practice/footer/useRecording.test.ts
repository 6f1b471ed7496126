/*
 * Drives `useRecording` through a fake speech adapter: the tests call the service's callbacks by
 * hand and read from `told` what reached the member. They check that an answer is reported once,
 * that failures give a reason and leave the state idle, and that leaving the app stops the
 * recording. Time is faked, so lengths are exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import * as adapters from '../../shared/speech/createVoiceConversionAdapter'
import * as speech from '../../shared/speech/speech.api'
import type { SpeechRecordCallbacks } from '../../shared/speech/VoiceConversionAdapter'
import { useRecording } from './useRecording'

/**
 * Caught when the adapter is created; through it a test plays the part of the speech service.
 */
let service: SpeechRecordCallbacks
const adapter = { fileId: 7, stopTranscription: vi.fn(), cancelTranscription: vi.fn() }
const told: unknown[] = []
let scope: EffectScope
let hands: ReturnType<typeof useRecording>

beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(speech, 'getVoiceWss').mockResolvedValue({ type: 1 })
  vi.spyOn(adapters, 'createVoiceConversionAdapter').mockImplementation((callbacks) => {
    service = callbacks
    return adapter
  })
  // The adapter's functions live as long as the module, so their calls must be cleared or the
  // count of stops would include earlier tests. The return values set above survive clearing.
  vi.clearAllMocks()
  told.length = 0
  scope = effectScope()
  hands = scope.run(() =>
    useRecording({
      finished: ({ resultText, recordTime }) => told.push([resultText, recordTime]),
      unfinished: (reason, { resultText }) => told.push([reason, resultText]),
    }),
  )!
  // Waited for, because `service` is set only once the adapter has been created.
  await hands.start()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
  vi.restoreAllMocks()
})
const heard = (resultText: string) => ({ pcmBuffer: new Uint8Array(2), resultText, fileId: 7 })
const end = (resultText: string) => service.recordEnd(heard(resultText))

/**
 * The getter must be faked before the event goes out, since a listener reads the state at that
 * moment. Advancing by 0 lets pending promises finish.
 */
async function leaveApp(): Promise<void> {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(0)
}

test('what was said goes out with its length; nothing that comes later counts', async () => {
  service.recordStart('recording')
  await vi.advanceTimersByTimeAsync(3000)
  hands.send()
  hands.send()
  end('好。')
  end('好。')
  // An error after the end must add nothing: `told` still holds one entry, whose 3 seconds come
  // from the 3000 milliseconds above. The two taps on send likewise give a single stop.
  service.recordError('socketError', undefined, heard('好。'))
  expect(told).toEqual([['好。', 3]])
  expect(adapter.stopTranscription).toHaveBeenCalledTimes(1)
})

test.each([
  ['nothing was understood', () => end(' '), ['mrl.practice.notHeard', '']],
  ['the microphone is refused', () => service.authRefuse(), ['mrl.practice.noMicrophone', '']],
  [
    'the service fails',
    () => service.recordError({ type: 'actionError' }, undefined, heard('')),
    ['mrl.practice.voiceFailed', ''],
  ],
  [
    'the line breaks after "send": what was understood is kept',
    () => service.recordError({ type: 'networkError' }, undefined, heard('先说')),
    ['mrl.practice.interrupted', '先说'],
  ],
])('%s: the member is told, and can go on', (_, happens, expected) => {
  // Each case makes one callback fire. A lone space counts as nothing understood, while text that
  // came with an error is handed on under the word for an interruption.
  happens()
  expect(told).toEqual([expected])
  expect(hands.state.value).toBe('idle')
})

test.each(['after', 'before'])(
  'a call comes in %s the phone listens: it stops, and what was said is kept',
  async (when) => {
    // Here the app is hidden before the service reports that it has started, so the stop has to
    // follow the late start.
    if (when === 'before') await leaveApp()
    service.recordStart('recording')
    await vi.advanceTimersByTimeAsync(0)
    if (when === 'after') await leaveApp()
    expect(adapter.stopTranscription).toHaveBeenCalled()
    end('先说风险')
    expect(told).toEqual([['mrl.practice.interrupted', '先说风险']])
  },
)
