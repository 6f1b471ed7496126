import { tokenForms } from '@/common/identity/tokenForms'
import { keepStored } from '@/common/stored'
import type { SignOnAnswer } from './request'

/** Records of one sign-in that this page doesn't write itself: they may be those of whoever was here before. */
const OF_OTHERS = ['save_cookie', 'cache_login_key', 'FRIST_USER_TOKEN']

/** The app finds the sign-in where every way in leaves it; it ends with its token. */
export function saveCookie({ token_type, access_token, expires_in, userid }: SignOnAnswer): void {
  const before = localStorage.getItem('save_cookie')
  tokenForms.write({ tokenType: token_type, accessToken: access_token, expire: expires_in, userid })
  // Without its form the app knows at its start that somebody new is here, and forgets the member before.
  if (localStorage.getItem('save_cookie') !== before) for (const key of OF_OTHERS) localStorage.removeItem(key)
  keepStored('user_logout_state', 'false')
}

/** Somebody was refused here: the app must not open as whoever used the phone before. It finds a form without a token at its start, and forgets them. */
export function dropSignIn(): void {
  tokenForms.clear()
  for (const key of ['cache_login_key', 'cacheLoginData', 'FRIST_USER_TOKEN']) localStorage.removeItem(key)
  keepStored('save_cookie', 'authorization=')
  keepStored('user_logout_state', 'true')
}

export function cacheLogin({ userid }: Pick<SignOnAnswer, 'userid'>): void {
  keepStored('cache_login_key', {
    _uname: '',
    _upwd: '',
    _companyname: '',
    PASSWORD_TYPE: '',
    displayDynamic: '',
    userid,
  })
}

interface Handover {
  path?: string
  language?: boolean
}

/** Where the desktop site takes a sign-in over. */
export function desktopAddress(
  { access_token, token_type, expires_in, company_domain }: SignOnAnswer,
  { path, language }: Handover,
): string {
  const site = company_domain ? `//${company_domain}` : location.origin
  const root = `${site.includes('http') ? '' : 'https:'}${site}`.replace(/\/?$/, '/')
  return `${root}#/access_token=${access_token}&token_type=${token_type}&expires_in=${expires_in}${path ? `&state=${path}` : ''}${language ? '&lang=cn' : ''}`
}
