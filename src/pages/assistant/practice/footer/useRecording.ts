import { useDocumentVisibility } from '@vueuse/core'
import { onScopeDispose, ref, watch } from 'vue'
import { t } from '@/common/i18n/i18n'
import { createVoiceConversionAdapter } from '../../shared/speech/createVoiceConversionAdapter'
import { getVoiceWss } from '../../shared/speech/speech.api'
import type { SpeechResult } from '../../shared/speech/VoiceConversionAdapter'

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

/** Seconds that the services listen. */
const LONGEST = 300
const NOTHING: SpeechResult = { pcmBuffer: new Uint8Array(), resultText: '', fileId: 0 }

/** One spoken answer after the other. Whatever fails ends with a word and a way on. */
export function useRecording({ finished, unfinished }: Hands) {
  const state = ref<'idle' | 'preparing' | 'recording' | 'sending'>('idle')
  const recordTime = ref(0)
  let adapter: ReturnType<typeof createVoiceConversionAdapter> | undefined
  /** What a dropped recording still tells counts no more. */
  let run = 0
  let isInterrupted = false
  let ticking: ReturnType<typeof setInterval> | undefined

  function closeRecording(): void {
    run++
    adapter?.cancelTranscription()
    adapter = undefined
    state.value = 'idle'
  }
  function end(hand: (recording: Recording) => void, heard: SpeechResult = NOTHING): void {
    const recording = { ...heard, fileId: heard.fileId || Date.now(), recordTime: recordTime.value }
    closeRecording()
    hand(recording)
  }
  const failWith = (reason: string, heard?: SpeechResult) => end((recording) => unfinished(t(reason), recording), heard)

  async function startRecording(): Promise<void> {
    closeRecording()
    const own = run
    const isOwn = () => own === run
    state.value = 'preparing'
    recordTime.value = 0
    isInterrupted = false
    try {
      const wsData = await getVoiceWss()
      if (!isOwn()) return
      adapter = createVoiceConversionAdapter({
        wsData,
        authRefuse: () => isOwn() && failWith('mrl.practice.noMicrophone'),
        recordStart(stage) {
          if (isOwn() && stage === 'WSReady') state.value = 'recording'
        },
        recordEnd(heard) {
          if (!isOwn()) return
          if (!heard.resultText.trim()) failWith('mrl.practice.notHeard')
          else if (isInterrupted) failWith('mrl.practice.interrupted', heard)
          else end(finished, heard)
        },
        recordError: (_kind, _detail, heard) =>
          isOwn() && failWith(heard.resultText.trim() ? 'mrl.practice.interrupted' : 'mrl.practice.voiceFailed', heard),
      })
    } catch (failure) {
      console.warn('speech', failure)
      if (isOwn()) failWith('mrl.practice.voiceFailed')
    }
  }
  function sendRecording(): void {
    if (state.value !== 'recording') return
    state.value = 'sending'
    adapter?.stopTranscription()
  }

  watch(state, (now) => {
    clearInterval(ticking)
    if (now === 'recording')
      ticking = setInterval(() => {
        if (++recordTime.value >= LONGEST) sendRecording()
      }, 1000)
  })
  // A call, or another app: nobody listens on, and what was said is kept.
  const visibility = useDocumentVisibility()
  watch(visibility, (now) => {
    if (now !== 'hidden' || state.value !== 'recording') return
    isInterrupted = true
    sendRecording()
  })
  onScopeDispose(() => {
    clearInterval(ticking)
    closeRecording()
  })
  return { state, recordTime, startRecording, sendRecording, closeRecording, resetRecording: startRecording }
}
