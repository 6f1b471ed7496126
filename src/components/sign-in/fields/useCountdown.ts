import { onScopeDispose, ref, type Ref } from 'vue'

interface Countdown {
  /** What is left; 0 while none runs. */
  seconds: Ref<number>
  start: (total: number) => void
  /** Ends it early, without `onEnd`. */
  stop: () => void
}

/** Counts whole seconds down and calls `onEnd` after the last one; it goes with the page. */
export function useCountdown(onEnd?: () => void): Countdown {
  const seconds = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function stop(): void {
    clearInterval(timer)
    seconds.value = 0
  }
  function start(total: number): void {
    stop()
    // By the clock: timers stand still while the app is in the background.
    const until = Date.now() + total * 1000
    seconds.value = Math.ceil(total)
    timer = setInterval(() => {
      seconds.value = Math.max(0, Math.ceil((until - Date.now()) / 1000))
      if (seconds.value) return
      stop()
      onEnd?.()
    }, 1000)
  }
  onScopeDispose(stop)
  return { seconds, start, stop }
}
