import type { HistoryState, RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { currentPage, leavePage, openPage, useAppRouter, type PageTarget } from '@/common/navigation/navigation'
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

const pageBefore = () => (history.state as { back?: string | null } | null)?.back

/** From the sign-in pages to the page that asked for sign-in, else home. It takes their place, unless it is the one before them. */
export function leaveSignIn(): Promise<void> {
  const path = wantedPage(currentPage())
  return pageBefore() === path ? leavePage() : openPage({ path, params: besideAddress() }, { replace: true })
}

/** The same for a member whose link leads to the sign-in page, as the router's guard answers it. */
export function passSignIn(page: SignInPage): RouteLocationRaw {
  const { path, query, hash } = useAppRouter().resolve(wantedPage(page))
  return { path, query, hash, replace: true, state: { params: besideAddress() as HistoryState } }
}

/** From a page around sign-in to the account and password, from where it was opened as a rule. */
export const backToSignIn = (): Promise<void> =>
  pageBefore()?.startsWith('/login') ? leavePage() : openSignInPage('/login', { replace: true })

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
