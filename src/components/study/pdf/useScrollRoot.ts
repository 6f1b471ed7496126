/*
 * Calls back at most once per frame, however many scroll events come. Those of inner elements
 * don't bubble, so the window listens while capturing.
 */
import { onBeforeUnmount, onMounted } from 'vue'

/** Hears whatever scrolls around a component, the window included. */
export function useScrollRoot(hear: () => void): void {
  let frame = 0
  const soon = () => {
    cancelAnimationFrame(frame)
    frame = requestAnimationFrame(hear)
  }
  onMounted(() => window.addEventListener('scroll', soon, { capture: true, passive: true }))
  onBeforeUnmount(() => {
    cancelAnimationFrame(frame)
    window.removeEventListener('scroll', soon, { capture: true })
  })
}
