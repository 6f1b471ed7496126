import { onScopeDispose } from 'vue'

/** Tells whether the member has gone since: an answer that comes late must not turn the page that they are on now. */
export function useLeft(): () => boolean {
  let isLeft = false
  onScopeDispose(() => (isLeft = true))
  return () => isLeft
}
