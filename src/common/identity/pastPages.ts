import type { Router } from 'vue-router'
import { keepStored } from '@/common/stored'

const positionOf = (state: unknown) => (state as { position?: number } | null)?.position ?? 0

/** Where in the browser's history somebody signed out; kept until the app is closed, as the history is. */
export const SIGNED_OUT_AT = 'signedOutAt'

/**
 * Called where the member signs out, or somebody else has been signed in from outside. The browser's history keeps the pages they had open, with what was handed to them:
 * whoever goes back there, the next member included, comes to the home instead. At the start the router hasn't numbered this page yet: it will do so.
 */
export const closePastPages = (): void => void keepStored(SIGNED_OUT_AT, String(history.state ? positionOf(history.state) : history.length - 1), sessionStorage)

export function guardPastPages(router: Router): void {
  router.beforeEach(() => {
    const position = positionOf(history.state)
    if (position >= Number(sessionStorage.getItem(SIGNED_OUT_AT))) return true
    closePastPages()
    return { path: '/', replace: true, state: { params: {} } }
  })
}
