import { type Mark, type Tone, TONES } from '@/common/format/marks'

const TONE_OF: Partial<Record<string, Tone>> = {
  'mrl.105058': TONES.toCome,
  'mrl.105143': TONES.running,
  'mrl.105185': TONES.running,
  'mrl.105094': TONES.passed,
  'mrl.105078': TONES.waiting,
  'mrl.202420': TONES.waiting,
  'mrl.1067704': TONES.waiting,
  'mrl.202405': TONES.refused,
  'mrl.203118': TONES.passed,
  'mrl.203075': TONES.passed,
  'mrl.203076': TONES.passed,
  'mrl.290758409572192256': TONES.refused,
}
/** How far a member is with what they study, or how it ended: each kind numbers its states in its own way, the words are the same. */
export const studyMark = (text: string): Mark => ({ text, tone: TONE_OF[text] ?? TONES.over })
