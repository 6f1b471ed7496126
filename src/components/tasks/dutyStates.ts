import './ownTexts'

/** Key of its text, and how it looks. */
export type DutyState = readonly [text: string, look: '' | 'theme' | 'success' | 'warn' | 'danger']

// The same duty stands in several lists: it says the same in each.
export const OVER: DutyState = ['mrl.105146', '']
export const PASSED: DutyState = ['mrl.classroom.435478', 'success']
export const REFUSED: DutyState = ['mrl.202405', 'danger']
export const SURVEY = { waits: ['mrl.101923', 'danger'], done: ['mrl.101924', 'success'] } as const
export const PAPER = { waits: ['mrl.1067704', 'warn'], done: ['mrl.101920', 'success'] } as const
export const REPORT = { waits: ['mrl.101818', 'danger'], done: ['mrl.101916', 'success'] } as const
/** What comes of these is said by `PASSED` and `REFUSED`. */
export const AUDIT = { waits: ['mrl.105078', 'warn'] } as const
export const APPROVAL = { waits: ['mrl.105220', 'theme'] } as const
