import { onActivated } from 'vue'

/** Runs when the member comes back to a page that was kept, not when it opens. */
export function onReturn(work: () => unknown): void {
  let isFirst = true
  onActivated(() => {
    if (!isFirst) void work()
    isFirst = false
  })
}
