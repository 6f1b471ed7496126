import { useDocumentVisibility } from '@vueuse/core'
import { onDeactivated, onScopeDispose, ref, watch } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { createVoiceConversionAdapter } from '../../shared/speech/createVoiceConversionAdapter'
import { getVoiceWss } from '../../shared/speech/speech.api'

/** Seconds that the services listen. */
const LONGEST = 300

/**
 * Records a question and hands over its text; `kept` gets what was understood before the service broke. Whatever fails
 * ends with a word, and with the dialogue closed.
 */
export function useDictation(said: (text: string) => void, kept: (text: string) => void) {
  const state = ref<'closed' | 'preparing' | 'recording' | 'sending'>('closed')
  const seconds = ref(0)
  let adapter: ReturnType<typeof createVoiceConversionAdapter> | undefined
  let run = 0
  let isInterrupted = false
  let ticking: ReturnType<typeof setInterval> | undefined

  function drop(): void {
    run++
    adapter?.cancelTranscription()
    adapter = undefined
  }
  function onClose(): void {
    drop()
    state.value = 'closed'
  }
  const fail = (text: string) => {
    onClose()
    toast(text)
  }
  /** A part of a question: it isn't asked, but stays. */
  function keep(text: string, otherwise: string): void {
    fail(t(text.trim() ? 'mrl.assistant.voiceKept' : otherwise))
    if (text.trim()) kept(text)
  }

  async function onStart(): Promise<void> {
    drop()
    const own = run
    state.value = 'preparing'
    seconds.value = 0
    isInterrupted = false
    const isOwn = () => own === run
    try {
      const wsData = await getVoiceWss()
      if (!isOwn()) return
      adapter = createVoiceConversionAdapter({
        wsData,
        authRefuse: () => isOwn() && fail(t('mrl.assistant.noMicrophone')),
        recordStart(stage) {
          if (isOwn() && stage === 'WSReady') state.value = 'recording'
        },
        recordEnd({ resultText }) {
          if (!isOwn()) return
          if (isInterrupted || !resultText.trim()) return keep(resultText, 'mrl.assistant.notHeard')
          onClose()
          said(resultText)
        },
        recordError: (_kind, _detail, { resultText }) => isOwn() && keep(resultText, 'mrl.assistant.voiceFailed'),
      })
    } catch (failure) {
      if (!isOwn()) return
      onClose()
      showFailure(failure)
    }
  }
  function onSend(): void {
    state.value = 'sending'
    adapter?.stopTranscription()
  }
  watch(state, (now) => {
    clearInterval(ticking)
    if (now === 'recording')
      ticking = setInterval(() => {
        if (++seconds.value >= LONGEST) onSend()
      }, 1000)
  })
  // A call, or another app: nobody listens on.
  const visibility = useDocumentVisibility()
  watch(visibility, (now) => {
    if (now !== 'hidden' || state.value !== 'recording') return
    isInterrupted = true
    onSend()
  })
  onDeactivated(onClose)
  onScopeDispose(() => {
    clearInterval(ticking)
    drop()
  })
  return { state, seconds, onStart, onClose, onReset: onStart, onSend }
}
