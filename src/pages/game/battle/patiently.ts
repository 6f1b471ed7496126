import { promiseTimeout } from '@vueuse/core'
import { isRefused } from '@/common/request/failure'

const TRIES = 3
const PAUSE = 800
/** Milliseconds that the word of a friend's arrival may be on its way to a phone that wakes up. */
export const LATE = 2000

/** A battle isn't lost in a tunnel of two seconds. Only for what the service takes once, however often it comes. */
export async function patiently<T>(ask: () => Promise<T>): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await ask()
    } catch (failure) {
      if (tries === TRIES || isRefused(failure)) throw failure
      await promiseTimeout(PAUSE * tries)
    }
  }
}
