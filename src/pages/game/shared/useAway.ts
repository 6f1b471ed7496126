import { useEventListener } from '@vueuse/core'
import { hasContainer } from '@/common/platform/container'

/** Tells when the member leaves the app for another one, and when they are back. Plain browsers only tell that the page is hidden. */
export function useAway({ pause, resume }: { pause?: () => void; resume: () => void }): void {
  let isAway = false
  const leave = () => {
    if (isAway) return
    isAway = true
    pause?.()
  }
  const comeBack = () => {
    isAway = false
    resume()
  }
  // The page itself may open meanwhile.
  if (document.hidden) leave()
  useEventListener(document, 'pause', leave)
  useEventListener(document, 'resume', comeBack)
  if (hasContainer()) return
  useEventListener(document, 'visibilitychange', () => (document.hidden ? leave() : isAway && comeBack()))
}
