import { currentPage, openPage } from '@/common/navigation/navigation'
import { useLoginStore } from '@/common/stores/login/login.store'

/** Pages of one's own account: whoever signs in anew starts at home. */
const NOT_AGAIN = /profile\/(center|setting)/

/** Where the member wanted to go before signing in; asked once. */
function wantedPage(): string {
  const login = useLoginStore()
  const { redirect, loginPath } = currentPage().query
  const wanted = [login.afterRouterPath, redirect, loginPath].find((path): path is string => typeof path === 'string' && path !== '' && !NOT_AGAIN.test(path))
  login.CHANGE_AFTER_ROUTER_PATH('')
  // Landing pages and messages name pages without the "/".
  return `/${(wanted ?? '').replace(/^\/+/, '')}`
}

/** From the sign-in pages to the page that asked for sign-in, else home; Back doesn't lead to sign-in again. */
export function leaveSignIn(): Promise<void> {
  // The guard sent the guest here together with what the wanted page's address doesn't hold.
  const params = (history.state as { params?: Record<string, unknown> } | null)?.params
  return openPage({ path: wantedPage(), params }, { replace: true })
}
