import { onDeactivated } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useListening, type SpeechEnding } from '../../shared/speech/useListening'

const REASONS: Partial<Record<SpeechEnding, string>> = {
  noMicrophone: 'mrl.assistant.noMicrophone',
  notHeard: 'mrl.assistant.notHeard',
}

/**
 * Records a question and hands over its text; `kept` gets what was understood before the service broke: a part of a
 * question isn't asked, but stays. Whatever fails ends with a word.
 */
export function useDictation(said: (text: string) => void, kept: (text: string) => void) {
  const listening = useListening((how, { resultText }, failure) => {
    if (how === 'said') return said(resultText)
    if (how === 'failed') return showFailure(failure)
    const isPart = Boolean(resultText.trim())
    toast(t(isPart ? 'mrl.assistant.voiceKept' : (REASONS[how] ?? 'mrl.assistant.voiceFailed')))
    if (isPart) kept(resultText)
  })
  onDeactivated(listening.drop)
  return listening
}
