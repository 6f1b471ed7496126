import { showFailure } from '@/common/feedback/feedback'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { onRefusedToken } from '@/common/request/expired'
import { authorization } from '@/common/request/headers'
import { endSession } from './session'

function pageInFront() {
  try {
    return currentPage()
  } catch {
    return undefined // Before the first page stands, the router's guard sends guests to sign-in itself.
  }
}

/** The server refused the token of a request: back to sign-in, and from there to where the member was. */
function leaveExpiredSession(sentToken: string): void {
  // The first of several refused requests has done it, or the member has signed in anew meanwhile.
  if (sentToken !== authorization()) return
  const page = pageInFront()
  endSession()
  if (!page || page.path === '/login') return
  showFailure({ status: 401 })
  openPage({ path: '/login', query: { redirect: page.fullPath } }, { replace: true }).catch((error: unknown) => console.error('sign-in page', error))
}

/** From the start of the app on. */
export const watchSession = (): void => void onRefusedToken(leaveExpiredSession)
