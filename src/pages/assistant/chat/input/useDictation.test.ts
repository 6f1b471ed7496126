/*
 * Plays a recording through `useDictation` with a replaced adapter, to check what happens to the
 * text when the page is hidden midway.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import * as adapters from '../../shared/speech/createVoiceConversionAdapter'
import * as speech from '../../shared/speech/speech.api'
import type { SpeechRecordCallbacks } from '../../shared/speech/VoiceConversionAdapter'
import { useDictation } from './useDictation'

test('a call comes in: the phone stops listening, and half a question is kept, not asked', async () => {
  // Caught when the adapter is made, so that the test can speak as the service.
  let service!: SpeechRecordCallbacks
  const adapter = { fileId: 7, stopTranscription: vi.fn(), cancelTranscription: vi.fn() }
  vi.spyOn(speech, 'getVoiceWss').mockResolvedValue({ type: 1 })
  vi.spyOn(adapters, 'createVoiceConversionAdapter').mockImplementation((callbacks) => {
    service = callbacks
    return adapter
  })
  const [said, kept] = [vi.fn(), vi.fn()]
  const scope = effectScope()
  const { state, start } = scope.run(() => useDictation(said, kept))!
  await start()
  service.recordStart('recording')
  await Promise.resolve()
  // Both are needed: the changed state and the event that makes the listener look at it.
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(adapter.stopTranscription).toHaveBeenCalled())
  // The text arrives after the stop, under the same file id 7 as the adapter's.
  service.recordEnd({ pcmBuffer: new Uint8Array(2), resultText: '怎么停', fileId: 7 })
  expect([said.mock.calls, kept.mock.calls, state.value]).toEqual([[], [['怎么停']], 'idle'])
  scope.stop()
})
