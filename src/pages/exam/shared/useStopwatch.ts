import { onScopeDispose, ref } from 'vue'

/** Seconds that the member spends on a page; the app in the background doesn't count. */
export function useStopwatch() {
  const seconds = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  function start(at = seconds.value): void {
    stop()
    seconds.value = at
    timer = setInterval(() => {
      if (!document.hidden) seconds.value++
    }, 1000)
  }
  onScopeDispose(stop)
  return { seconds, start, stop }
}
