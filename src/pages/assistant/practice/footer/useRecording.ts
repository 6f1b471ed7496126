import { t } from '@/common/i18n/i18n'
import { useListening, type SpeechEnding } from '../../shared/speech/useListening'

/** A finished answer. */
export interface Recording {
  /** Empty when the answer was written. */
  pcmBuffer: Uint8Array
  fileId: number
  resultText: string
  /** Seconds. */
  recordTime: number
  useTime?: number
}

interface Hands {
  finished: (recording: Recording) => void
  /** Nothing, or only a part, came of it: the member may put it right, write, or speak again. */
  unfinished: (reason: string, recording: Recording) => void
}

const REASONS: Partial<Record<SpeechEnding, string>> = {
  noMicrophone: 'mrl.practice.noMicrophone',
  notHeard: 'mrl.practice.notHeard',
}

/** One spoken answer after the other. Whatever fails ends with a word and a way on. */
export function useRecording({ finished, unfinished }: Hands) {
  const listening = useListening((how, heard, failure) => {
    if (failure) console.warn('speech', failure)
    const recording = { ...heard, fileId: heard.fileId || Date.now(), recordTime: listening.seconds.value }
    if (how === 'said') return finished(recording)
    const isPart = Boolean(heard.resultText.trim())
    unfinished(t(isPart ? 'mrl.practice.interrupted' : (REASONS[how] ?? 'mrl.practice.voiceFailed')), recording)
  })
  return listening
}
