import { useDocumentVisibility } from '@vueuse/core'
import { onScopeDispose, ref, watch } from 'vue'
import { createVoiceConversionAdapter } from './createVoiceConversionAdapter'
import { getVoiceWss } from './speech.api'
import type { SpeechResult } from './VoiceConversionAdapter'

/** Seconds that the services listen. */
const LONGEST = 300
const NOTHING: SpeechResult = { pcmBuffer: new Uint8Array(), resultText: '', fileId: 0 }

/**
 * "interrupted": by a call or another app, with a part understood; "broken": the service gave up, perhaps with a part;
 * "failed": it never began.
 */
export type SpeechEnding = 'said' | 'interrupted' | 'notHeard' | 'noMicrophone' | 'broken' | 'failed'

/** One recording after the other. Each ends once, also with nothing; a dropped one without a word. */
export function useListening(ended: (how: SpeechEnding, heard: SpeechResult, failure?: unknown) => void) {
  const state = ref<'idle' | 'preparing' | 'recording' | 'sending'>('idle')
  const seconds = ref(0)
  let adapter: ReturnType<typeof createVoiceConversionAdapter> | undefined
  /** What a dropped recording still tells counts no more. */
  let run = 0
  let isInterrupted = false
  let ticking: ReturnType<typeof setInterval> | undefined

  function drop(): void {
    run++
    adapter?.cancelTranscription()
    adapter = undefined
    state.value = 'idle'
  }

  async function start(): Promise<void> {
    drop()
    const own = run
    const end: typeof ended = (how, heard, failure) => {
      if (own !== run) return
      drop()
      ended(how, heard, failure)
    }
    state.value = 'preparing'
    seconds.value = 0
    isInterrupted = false
    try {
      const wsData = await getVoiceWss()
      if (own !== run) return
      adapter = createVoiceConversionAdapter({
        wsData,
        authRefuse: () => end('noMicrophone', NOTHING),
        recordStart(stage) {
          if (own === run && stage === 'recording') state.value = 'recording'
        },
        recordEnd(heard) {
          if (heard.resultText.trim()) end(isInterrupted ? 'interrupted' : 'said', heard)
          else end('notHeard', NOTHING)
        },
        recordError: (_kind, _detail, heard) => end('broken', heard),
      })
    } catch (failure) {
      end('failed', NOTHING, failure)
    }
  }
  function send(): void {
    if (state.value !== 'recording') return
    state.value = 'sending'
    adapter?.stopTranscription()
  }

  watch(state, (now) => {
    clearInterval(ticking)
    if (now === 'recording')
      ticking = setInterval(() => {
        if (++seconds.value >= LONGEST) send()
      }, 1000)
  })
  // A call, or another app: nobody listens on, and what was said is kept.
  const visibility = useDocumentVisibility()
  watch([visibility, state], ([seen, now]) => {
    if (seen !== 'hidden' || now !== 'recording') return
    isInterrupted = true
    send()
  })
  onScopeDispose(() => {
    clearInterval(ticking)
    drop()
  })
  return { state, seconds, start, send, drop }
}
