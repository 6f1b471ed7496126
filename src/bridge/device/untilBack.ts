import { promiseTimeout } from '@vueuse/core'

/** By then the phone's own screen covers the page: the second of two quick taps is no return. */
const OPENING = 1000

/** Settles when the member is back from a picker of the phone, which may say nothing of having been closed: whoever touches the page again is. */
export async function untilBack(): Promise<void> {
  await promiseTimeout(OPENING)
  // Before the touch becomes a tap: that may ask for the next picker.
  await new Promise((resolve) => document.addEventListener('pointerdown', resolve, { capture: true, once: true }))
}
