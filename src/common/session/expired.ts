import { START_LOCATION } from 'vue-router'
import { showFailure } from '@/common/feedback/feedback'
import { currentPage, openPage, useAppRouter } from '@/common/navigation/navigation'
import { onRefusedToken } from '@/common/request/expired'
import { authorization } from '@/common/request/headers'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { closePastPages } from '../identity/pastPages'
import { headerForm, tokenForms } from '../identity/tokenForms'
import { besideAddress } from './afterSignIn'
import { endSession, returnSession } from './session'

function pageInFront() {
  try {
    const page = currentPage()
    if (page !== START_LOCATION) return page
    // On the way to the first one: the member wants what the address names.
    const own = useAppRouter()
    return own.resolve(own.options.history.location)
  } catch {
    return undefined // Before the way there begins, the router's guard sends guests to sign-in itself.
  }
}

/** Another tab or a landing page may have changed who is signed in on this phone: this page goes with them. Says whether they have. */
function followPhone(): boolean {
  const login = useLoginStore()
  const kept = tokenForms.read()
  const form = kept ? headerForm(kept) : ''
  // One whose time is over ends when the server says so, not in the middle of a page that works without a network.
  const isSignedOut = !kept && localStorage.getItem('user_logout_state') === 'true'
  if (login.isBorrowed || form === login.authorization || !(kept || isSignedOut)) return false
  if (kept?.userid && kept.userid === root.global.currentUser?.id) login.authorization = form
  else if (login.authorization) {
    closePastPages()
    returnSession()
  } else returnSession(pageInFront()?.fullPath)
  return true
}

/** The server refused the token of a request: back to sign-in, and from there to where the member was. */
function leaveExpiredSession(sentToken: string): void {
  // The first of several refused requests has done it, or the member has signed in anew meanwhile.
  if (sentToken !== authorization()) return
  // What the phone keeps is somebody else's, and isn't refused.
  if (useLoginStore().isBorrowed || followPhone()) return
  const page = pageInFront()
  endSession()
  if (!page) return
  showFailure({ status: 401 })
  // A link to the sign-in page says itself what comes after; its member was on the way past it.
  const signIn =
    page.name === 'login'
      ? page.fullPath
      : { path: '/login', query: { redirect: page.fullPath }, params: besideAddress() }
  openPage(signIn, { replace: true }).catch((error: unknown) => console.error('sign-in page', error))
}

/** From the start of the app on. */
export function watchSession(): void {
  onRefusedToken(leaveExpiredSession)
  // "pageshow": Back from a landing page brings the page as it was left.
  for (const name of ['focus', 'pageshow']) window.addEventListener(name, followPhone)
  document.addEventListener('visibilitychange', () => document.hidden || followPhone())
}
