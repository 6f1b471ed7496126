import { promiseTimeout } from '@vueuse/core'

/** By then the phone's own screen covers the page: the second of two quick taps is no return. */
const OPENING = 1000

/** Milliseconds after the member until what they bring back has come, too. */
export const LATE = 3000

/**
 * Settles when the member is back from a picker, a camera or a messenger without anything: the phone may say nothing of
 * that, but whoever touches the page again is back. Less patience is for those who take what comes later all the same.
 */
export async function untilBack(patience = LATE): Promise<void> {
  await promiseTimeout(OPENING)
  // Before the touch becomes a tap: that may ask for the next picker.
  await new Promise((resolve) => document.addEventListener('pointerdown', resolve, { capture: true, once: true }))
  if (patience) await promiseTimeout(patience)
}
