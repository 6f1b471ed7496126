import type { Router } from 'vue-router'

const positionOf = (state: unknown) => (state as { position?: number } | null)?.position ?? 0

/** Where in the browser's history somebody signed out; kept until the app is closed, as the history is. */
export const SIGNED_OUT_AT = 'signedOutAt'

/**
 * Called where the member signs out. The browser's history keeps the pages they had open, with what was handed to them:
 * whoever goes back there, the next member included, comes to the home instead.
 */
export const closePastPages = (): void => sessionStorage.setItem(SIGNED_OUT_AT, String(positionOf(history.state)))

export function guardPastPages(router: Router): void {
  router.beforeEach(() => {
    const position = positionOf(history.state)
    if (position >= Number(sessionStorage.getItem(SIGNED_OUT_AT))) return true
    closePastPages()
    return { path: '/', replace: true, state: { params: {} } }
  })
}
