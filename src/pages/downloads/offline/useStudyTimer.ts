import { useIntervalFn } from '@vueuse/core'
import { onScopeDispose } from 'vue'

const SAVE_EVERY = 10_000

interface Options {
  save: (seconds: number) => Promise<void>
  /** The page is left, and all its seconds are kept. */
  ended?: () => void
  /** Media go on in steps; what lies further apart was spent asleep. */
  longestGap?: number
}

/** Counts the time studied and hands over whole seconds, every few seconds too: a phone may end the app at any moment. */
export function useStudyTimer({ save, ended, longestGap = Infinity }: Options) {
  let counted = 0
  let last = 0

  function count(): void {
    const now = Date.now()
    if (last) counted += Math.min(now - last, longestGap)
    last = now
  }
  async function record(): Promise<void> {
    if (last) count()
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
  const ticks = useIntervalFn(() => {
    count()
    if (counted >= SAVE_EVERY) void record()
  }, 1000, { immediate: false })

  function start(): void {
    if (last) return
    last = Date.now()
    ticks.resume()
  }
  function stop(): Promise<void> {
    count()
    last = 0
    ticks.pause()
    return record()
  }
  onScopeDispose(() => void stop().then(ended))
  return { start, stop, record }
}
