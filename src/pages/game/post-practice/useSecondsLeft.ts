/*
 * A countdown tied to its scope: a new start replaces the running one, and even a start from 0
 * ends only with the first tick.
 */
import { onScopeDispose, ref, type Ref } from 'vue'

/** Counts down by the clock, also what passes in the background. */
export function useSecondsLeft(onEnd: () => void): {
  seconds: Ref<number>
  start: (from: number) => void
  stop: () => void
} {
  const seconds = ref(0)
  let end = 0
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  function tick(): void {
    // Rounded up, so 200 ms before the end still show 1.
    seconds.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
    if (seconds.value) return
    stop()
    onEnd()
  }
  function start(from: number): void {
    stop()
    seconds.value = from
    end = Date.now() + from * 1000
    timer = setInterval(tick, 1000)
  }
  onScopeDispose(stop)
  return { seconds, start, stop }
}
