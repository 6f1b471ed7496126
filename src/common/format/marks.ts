export type Tone = '' | 'theme' | 'success' | 'warn' | 'danger'

/** How a state looks: the key of its text, and the tone of its `ui-tag`. */
export interface Mark {
  text: string
  tone: Tone
}

/** One colour for one meaning, on every page. */
export const TONES = {
  toCome: 'warn',
  running: 'success',
  over: '',
  waiting: 'warn',
  passed: 'success',
  refused: 'danger',
  special: 'theme',
} as const satisfies Record<string, Tone>
