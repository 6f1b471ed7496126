/*
 * Pauses the player on a press on its progress bar and resumes it once the pointer is released or
 * cancelled anywhere in the window, one flag linking both listeners.
 */
import { useEventListener } from '@vueuse/core'
import type { AnyPlayer } from './player.types'

/** While a finger holds the web player's progress bar, the medium stands still. */
export function useHeldProgress(
  bar: () => HTMLElement | null,
  player: () => AnyPlayer | undefined,
  tell: (isHeld: boolean) => void,
): void {
  let startSeekFlag = false
  useEventListener(
    () => bar()?.querySelector<HTMLElement>('.prism-progress'),
    'pointerdown',
    () => {
      // Already paused: the flag stays unset, so letting go starts nothing.
      if (player()?.paused?.()) return
      startSeekFlag = true
      player()?.pause()
      tell(true)
    },
  )
  useEventListener(window, ['pointerup', 'pointercancel'], () => {
    if (!startSeekFlag) return
    startSeekFlag = false
    player()?.play()
    tell(false)
  })
}
