import { onScopeDispose, ref } from 'vue'

/** Seconds that the member spends on a page; the app in the background doesn't count. */
export function useStopwatch() {
  const seconds = ref(0)
  let isRunning = false
  // It ends with the page, also if that starts it late.
  const timer = setInterval(() => {
    if (isRunning && !document.hidden) seconds.value++
  }, 1000)
  onScopeDispose(() => clearInterval(timer))
  function start(at = seconds.value): void {
    seconds.value = at
    isRunning = true
  }
  return { seconds, start, stop: () => void (isRunning = false) }
}
