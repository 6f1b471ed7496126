/*
 * Picks the adapter that fits the descriptor's type, starts it and returns it, narrowed to what a
 * caller needs for ending the recording.
 */
import { AliVoiceConversionAdapter } from './AliVoiceConversionAdapter'
import type { SpeechSocketDescriptor } from './speech.api'
import type { SpeechRecordCallbacks, VoiceConversionAdapter } from './VoiceConversionAdapter'
import { XunfeiVoiceConversionAdapter } from './XunfeiVoiceConversionAdapter'

/**
 * Keyed by the descriptor's `type`.
 */
const SERVICES: Record<number, typeof AliVoiceConversionAdapter | typeof XunfeiVoiceConversionAdapter | undefined> = {
  1: XunfeiVoiceConversionAdapter,
  4: AliVoiceConversionAdapter,
}

/** Records at once; `stopTranscription` brings the text, `cancelTranscription` drops it. One adapter a recording. */
export function createVoiceConversionAdapter({
  wsData,
  ...callbacks
}: SpeechRecordCallbacks & { wsData: SpeechSocketDescriptor }): Pick<
  VoiceConversionAdapter,
  'fileId' | 'stopTranscription' | 'cancelTranscription'
> {
  // `Number` lets a type that arrives as text, such as "4", find its service too.
  const Service = SERVICES[Number(wsData.type)]
  if (!Service) throw new Error(`no speech service of type ${wsData.type}`)
  const adapter = new Service(wsData, callbacks)
  // No callback runs before the adapter is returned, as the permission is awaited first.
  adapter.startTranscription()
  return adapter
}
