import { nextTick } from 'vue'
import type { HistoryState, RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { isCovered } from '@/common/navigation/backToClose'
import { currentPage, goBack, openPage, useAppRouter, type PageTarget } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'

/** Pages of one's own account, where whoever signs in anew doesn't start, and those around sign-in, which would lead back here. */
const NOT_AGAIN =
  /profile\/(center|setting)|^\/*(login|register|getpass|recognition(Login)?|prestart|startAD|guide|authorizedLogin)\b/

/** Whether a path that came with an address leads to another site: right after a true sign-in a false one would be believed. */
export const leadsOutside = (path: string): boolean =>
  /^[/\\]*((home\/)?((sys)?jumpOut|discovery)\b|study\/course\/url\b.*\?)/i.test(path)

type SignInPage = Pick<RouteLocationNormalized, 'query'>

/** Where the member wanted to go before signing in; asked once. */
function wantedPage({ query: { redirect, loginPath } }: SignInPage): string {
  const login = useLoginStore()
  const wanted = [login.afterRouterPath, redirect, loginPath].find(
    (path): path is string => typeof path === 'string' && path !== '' && !NOT_AGAIN.test(path) && !leadsOutside(path),
  )
  login.CHANGE_AFTER_ROUTER_PATH('')
  // Landing pages and messages name pages without the "/".
  return `/${(wanted ?? '').replace(/^\/+/, '')}`
}

/** Whoever is sent to sign in brings along what the wanted page's address doesn't hold. */
export const besideAddress = () => (history.state as { params?: Record<string, unknown> } | null)?.params

/** From the sign-in pages to the page that asked for sign-in, else home; Back doesn't lead to sign-in again. */
export async function leaveSignIn(): Promise<void> {
  // What asked for the second step has closed by then; anything else that covers the page would take the step for its own.
  await nextTick()
  const { back } = (history.state ?? {}) as { back?: string | null }
  // From registration and the like: the guard leads on from there, as it does for all who are signed in. A link may have
  // been opened on the sign-in page itself: then that is where the member wants to go.
  if (back?.startsWith('/login') && currentPage().path !== '/login' && !isCovered()) return stepBack()
  const path = wantedPage(currentPage())
  const params = besideAddress() ?? {}
  // A guest's own page lies right beneath: opened once more, it would be met twice on the way back. One with values beside its address may be another.
  const isBeneath = back && !Object.keys(params).length && isSamePage(back, path === '/' ? '/home' : path)
  if (isBeneath && !isCovered()) await stepBack()
  else await openPage({ path, params }, { replace: true })
}

const isSamePage = (one: string, other: string) =>
  useAppRouter().resolve(one).fullPath === useAppRouter().resolve(other).fullPath

/** Settles when the page stands, as `openPage` does: until then nobody shall sign in once more. */
function stepBack(): Promise<void> {
  const router = useAppRouter()
  return new Promise((resolve) => {
    const ends = [router.afterEach(done), router.onError(done)]
    function done(): void {
      for (const end of ends) end()
      resolve()
    }
    router.back()
  })
}

/** The same for a member whose link leads to the sign-in page, as the router's guard answers it. */
export function passSignIn(page: SignInPage): RouteLocationRaw {
  const { path, query, hash } = useAppRouter().resolve(wantedPage(page))
  return { path, query, hash, replace: true, state: { params: besideAddress() as HistoryState } }
}

/** From a page around sign-in to the account and password. Where these are one step back, another one would only be in the way of Back. */
export async function backToSignIn(): Promise<void> {
  await nextTick()
  const { back } = (history.state ?? {}) as { back?: string | null }
  if (back?.startsWith('/login') && !isCovered()) await goBack()
  else await openSignInPage('/login', { replace: true })
}

/** From one of the sign-in pages to another, which then knows as well where the member wanted to go. */
export function openSignInPage(
  path: string,
  { query, replace }: { query?: PageTarget['query']; replace?: boolean } = {},
): Promise<void> {
  const { redirect, loginPath } = currentPage().query
  return openPage(
    {
      path,
      params: besideAddress(),
      query: { redirect: redirect as string, loginPath: loginPath as string, ...query },
    },
    { replace },
  )
}
