import { onActivated } from 'vue'

/** Each time the member comes back to a page that was kept; not when it opens. */
export function onReturn(back: () => unknown): void {
  let isFirst = true
  onActivated(() => {
    if (!isFirst) void back()
    isFirst = false
  })
}
