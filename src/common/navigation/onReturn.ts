import { onActivated, onDeactivated } from 'vue'

/** Each time the member comes back to a page that was kept; not when it opens. */
export function onReturn(back: () => unknown): void {
  let wasLeft = false
  onDeactivated(() => (wasLeft = true))
  onActivated(() => {
    if (wasLeft) void back()
    wasLeft = false
  })
}
