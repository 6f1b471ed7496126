import { useIntervalFn } from '@vueuse/core'
import { onScopeDispose } from 'vue'

/** No more than this is lost when the phone ends the app. */
const SAVE_EVERY = 2000
/** Players tell where they stand several times a second. */
const UPDATE = 250
const PAUSE = 2000

interface Options {
  save: (seconds: number) => Promise<void>
  /** The page is left, and all its seconds are kept. */
  ended?: () => void
}

/** Counts the time studied and hands over whole seconds, not only at its end. */
export function useStudyTimer({ save, ended }: Options) {
  let counted = 0
  let last = 0
  let isRunning = false
  /** A player stands still. */
  let isResting = false

  async function record(): Promise<void> {
    const seconds = Math.floor(counted / 1000)
    if (!seconds) return
    counted -= seconds * 1000
    try {
      await save(seconds)
    } catch (error) {
      console.warn('study time', error)
      counted += seconds * 1000
    }
  }
  function count(longest = Infinity): void {
    const now = Date.now()
    if (last && now - last <= longest) counted += now - last
    last = now
    if (counted >= SAVE_EVERY) void record()
  }

  const ticks = useIntervalFn(() => count(), 1000, { immediate: false })
  /** From here to `stop` all time counts, also while the page sleeps under a reader. */
  function start(): void {
    if (isRunning) return
    isRunning = true
    last = Date.now()
    ticks.resume()
  }
  function stop(): Promise<void> {
    if (isRunning) count()
    isRunning = false
    isResting = true
    ticks.pause()
    return record()
  }
  onScopeDispose(() => void stop().then(ended))
  return {
    start,
    stop,
    /** A player has moved on: what lies further apart was a seek or sleep. The first time comes a moment after it has started. */
    tick(): void {
      if (isResting && last) last = Math.max(last, Date.now() - UPDATE)
      isResting = false
      count(PAUSE)
    },
  }
}
