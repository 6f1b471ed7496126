import { getCurrentInstance, onActivated, onDeactivated, onScopeDispose } from 'vue'

/** Tells whether the member has gone since: an answer that comes late must not turn the page that they are on now. */
export function useLeft(): () => boolean {
  let isLeft = false
  onScopeDispose(() => (isLeft = true))
  if (getCurrentInstance()) {
    onActivated(() => (isLeft = false))
    onDeactivated(() => (isLeft = true))
  }
  return () => isLeft
}
