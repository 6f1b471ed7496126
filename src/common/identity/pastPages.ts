import type { Router } from 'vue-router'
import { placeInHistory } from '@/common/navigation/steps'
import { keepStored, readStored } from '@/common/stored'

/** Where in the browser's history somebody signed out; kept until the app is closed, as the history is. */
export const SIGNED_OUT_AT = 'signedOutAt'
/** Whose session ended by itself, and on which page of the history. */
export const HELD_PAGES = 'heldPages'
interface Held {
  member: string
  at?: number
}

/**
 * Called where the member signs out, or somebody else has been signed in from outside. The browser's history keeps the pages they had open, with what was handed to them:
 * whoever goes back there, the next member included, comes to the home instead. At the start the router hasn't numbered this page yet: it will do so.
 */
export function closePastPages(): void {
  sessionStorage.removeItem(HELD_PAGES)
  keepStored(SIGNED_OUT_AT, String(history.state ? placeInHistory() : history.length - 1), sessionStorage)
}

/** A session has ended by itself: its member may come back to their pages, nobody else. An app that has just been opened by a link stands on nobody's page yet. */
export function holdPastPages(member?: string): void {
  if (member)
    keepStored(HELD_PAGES, { member, at: history.state ? placeInHistory() : undefined } satisfies Held, sessionStorage)
  else closePastPages()
}

/** Called with whoever signs in. True: the page that asked for it was somebody else's. */
export function takePastPages(member: string): boolean {
  const held = readStored<Held | undefined>(HELD_PAGES, undefined, sessionStorage)
  sessionStorage.removeItem(HELD_PAGES)
  if (!held || held.member === member) return false
  closePastPages()
  if (held.at !== placeInHistory()) return false
  history.replaceState({ ...history.state, params: {} }, '')
  return true
}

export function guardPastPages(router: Router): void {
  router.beforeEach(() => {
    const position = placeInHistory()
    if (position >= Number(sessionStorage.getItem(SIGNED_OUT_AT))) return true
    closePastPages()
    return { path: '/', replace: true, state: { params: {} } }
  })
}
