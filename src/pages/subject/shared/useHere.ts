import { onActivated, onBeforeUnmount, onDeactivated } from 'vue'

/** Whether the member is still on this page: whoever went back meanwhile must not be taken elsewhere by a late answer. */
export function useHere(): () => boolean {
  let isHere = true
  const leave = () => void (isHere = false)
  onActivated(() => void (isHere = true))
  onDeactivated(leave)
  onBeforeUnmount(leave)
  return () => isHere
}
