import { getCurrentInstance, onScopeDispose } from 'vue'

/** Whether it stands on a kept page behind another one. What is drawn only there is told so by no hook. */
export function isBehind(part = getCurrentInstance()): boolean {
  while (part && !part.isDeactivated) part = part.parent
  return Boolean(part)
}

/** Tells whether the member has gone since: an answer that comes late must not turn the page that they are on now. */
export function useLeft(): () => boolean {
  const own = getCurrentInstance()
  let isGone = false
  onScopeDispose(() => (isGone = true))
  return () => isGone || isBehind(own)
}
