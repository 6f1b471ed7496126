import type { Actions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { keepStored } from '@/common/stored'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { leaveSignIn } from './afterSignIn'
import { errorMessage } from '../feedback/errorCodes'
import { forgetMember } from '../identity/forget'
import { whenFirstData, whenRules, whenSettings } from './loads'
import { getLearnPlatform } from '../identity/localUser'
import { closePastPages, holdPastPages, takePastPages } from '../identity/pastPages'
import {
  handOverCookie,
  restoreDownloads,
  saveNativeCache,
  startPush,
  stopPush,
  tagPush,
  takeBackCookie,
} from './phone'
import { endToken } from './session.api'
import type { AuthToken } from '../identity/session.types'
import { preventConfig } from './tenantConfigs'
import { headerForm, tokenForms } from '../identity/tokenForms'

export { backToSignIn, leaveSignIn, openSignInPage, passSignIn } from './afterSignIn'
export { onSessionChange } from '../identity/forget'
export { whenFirstData, whenRules, whenSettings } from './loads'
export { cachedFirstData, getLearnPlatform, getLocalUserInfo } from '../identity/localUser'
export { preventConfig, promptlyConfig } from './tenantConfigs'
export { tokenForms } from '../identity/tokenForms'

/** The record of the sign-in, and whether it was by face. */
const OF_ONE_SIGN_IN = ['cache_login_key', 'congnition_login_type']

export interface SessionStart {
  /** Account name; empty for messengers and tokens. */
  name?: string
  /** The tenant as it was typed; missing: the app's own. */
  companyName?: string
  /** False: no record of this sign-in stays on the phone (face sign-in). */
  keepRecord?: boolean
  /** Called once the token is stored. */
  handle?: () => void
}

/**
 * What every way in ends with. The member is signed in as soon as this is called, also when the settings can't be loaded;
 * the answer says whether they could. Leaving the sign-in pages is the caller's: `leaveSignIn()`.
 */
export async function startSession(
  token: AuthToken,
  { name = '', companyName = getLearnPlatform().companyName, keepRecord = true, handle }: SessionStart = {},
): Promise<boolean> {
  const login = useLoginStore()
  for (const key of OF_ONE_SIGN_IN) localStorage.removeItem(key)
  if (takePastPages(token.userid) && !login.afterRouterPath) login.CHANGE_AFTER_ROUTER_PATH('/')
  forgetMember()
  login.USER_SIGNIN({
    expire: token.expires_in,
    tokenType: token.token_type,
    accessToken: token.access_token,
    userid: token.userid,
    handle,
  })
  if (keepRecord)
    login.CACHE_LOGIN({
      _uname: name,
      _upwd: '',
      _companyname: companyName,
      PASSWORD_TYPE: '',
      displayDynamic: '',
      userid: token.userid,
    })
  keepStored('user_logout_state', 'false')
  saveNativeCache()
  loadAhead()
  try {
    const { currentUser, organization } = await whenSettings()
    // The page that the member comes back to may upload; the home does the same at each start.
    handOverCookie(organization?.name)
    startPush()
    tagPush(currentUser?.rootOrganization?.id, currentUser?.id)
    restoreDownloads()
    return true
  } catch (failure) {
    void toast(errorMessage(failure, undefined, true), { duration: 3000 })
    return false
  } finally {
    root.loaded = false
    useSysStore().UNMASK()
  }
}

/** Whoever needs them asks again and shows the failure. */
function loadAhead(): void {
  const settled = whenSettings().then(({ currentUser }) =>
    preventConfig({ id: currentUser?.rootOrganization?.id, useStorage: false }),
  )
  for (const loading of [whenRules(), whenFirstData(), settled]) quietly('loaded ahead', loading)
}

/** For the token that registration hands back. */
export async function toLogin({ name = '', tokenMap }: { name?: string; tokenMap: AuthToken }): Promise<void> {
  // The settings load on the way; a failure is told on whatever page stands then.
  void startSession(tokenMap, { name })
  await leaveSignIn()
}

/** At the start of the app: takes up the sign-in that the phone keeps, and says whether there is one. */
export function restoreSession(): boolean {
  // Without a network only what the phone itself keeps can be opened, and that stays the member's until the server says otherwise.
  const kept = tokenForms.read({ alsoExpired: navigator.onLine === false })
  if (!kept) {
    if (localStorage.getItem('save_cookie')) endSession()
    return false
  }
  // A landing page has signed somebody in: what is left of the last session may be somebody else's.
  if (!localStorage.getItem('save_cookie')?.endsWith(`=${headerForm(kept)}`)) {
    forgetMember()
    closePastPages()
    // So may be what this page was handed.
    if (history.state) history.replaceState({ ...history.state, params: {} }, '')
  }
  useLoginStore().USER_SIGNIN(kept)
  loadAhead()
  return true
}

/** Until `returnSession()` this page is that of whoever's token it is, wholly: two members in one page would mix their names and their study. */
export function borrowSession(authorization: string): void {
  forgetMember()
  useLoginStore().$patch({ authorization, isLogin: true, isBorrowed: true })
  loadAhead()
}

/** Begins anew at that page, as whoever the phone keeps: what stands in memory is somebody else's. */
export function returnSession(path = '/'): void {
  forgetMember()
  history.replaceState({ ...history.state, params: {} }, '', `#${path}`)
  location.reload()
}

/** Nobody is signed in afterwards, and nothing of the member is left. Opens no page. */
export function endSession(): void {
  const login = useLoginStore()
  holdPastPages(tokenForms.owner() ?? root.global.currentUser?.id)
  tokenForms.clear()
  for (const key of [...OF_ONE_SIGN_IN, 'cacheLoginData', 'FRIST_USER_TOKEN', 'start_img']) localStorage.removeItem(key)
  document.cookie = 'cacheLoginToken=; path=/; max-age=0'
  keepStored('user_logout_state', 'true')
  // Otherwise the messenger's authorisation page would stay blank for good.
  if (localStorage.getItem('fromWxAuth')) keepStored('fromWxAuth', 'logout')
  Object.assign(login, { isLogin: false, authorization: '', isBorrowed: false, registerData: {} })
  forgetMember()
  stopPush()
  takeBackCookie()
  saveNativeCache()
}

/** The member signs out. "noLogin": the caller goes elsewhere. */
export const logout: Actions['logout'] = async ({ fromQrScan = 'login', organization } = {}) => {
  const { authorization } = useLoginStore()
  if (authorization) quietly('sign-out', endToken(authorization))
  endSession()
  closePastPages()
  if (fromQrScan === 'login') await openPage({ path: '/login', query: { organization } }, { replace: true })
}
