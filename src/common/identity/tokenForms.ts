import { bareToken } from '@/common/platform/token'
import { keepStored, readStored } from '@/common/stored'

/** The token as it is kept: several readers (the web view's own requests, the container, sign-on and low-code pages) each know one form. */
export interface KeptToken {
  tokenType: string
  accessToken: string
  /** Seconds left; missing when only a cookie told of the token. */
  expire?: number
  userid?: string
}

const NAME = 'authorization'
const cookieForm = () => document.cookie.split(/; */).find((entry) => entry.startsWith(`${NAME}=`)) ?? ''

/** Everybody who writes this cookie uses path "/": with another path there would be two of the name. */
function writeCookie(value: string, seconds?: number): void {
  const life = seconds === undefined ? '' : `; max-age=${Math.floor(seconds)}`
  document.cookie = `${NAME}=${value}; path=/${life}; samesite=strict${location.protocol === 'https:' ? '; secure' : ''}`
}

const parse = (form: string): KeptToken | undefined => {
  const accessToken = bareToken(form)
  return accessToken ? { tokenType: form.slice(form.indexOf('=') + 1, form.indexOf('__')), accessToken } : undefined
}

interface TokenRecord {
  token_type?: string
  access_token?: string
  expires_in?: number
  userid?: string
  expires_at?: number
}
const readRecord = () => readStored<TokenRecord>('token', {})

/** In a full storage the form of whoever was here before would stay, and count again once the cookie is gone. */
function keepForm(key: string, form: unknown): void {
  if (!keepStored(key, form)) localStorage.removeItem(key)
}

/** "<type>__<token>", as the `Authorization` header carries it. */
export const headerForm = ({ tokenType, accessToken }: KeptToken): string => `${tokenType}__${accessToken}`

export const tokenForms = {
  write(token: KeptToken): void {
    const { tokenType, accessToken, expire, userid } = token
    const form = `${NAME}=${headerForm(token)}`
    // A cookie written anew without its life would end with the browser.
    if (expire !== undefined || cookieForm() !== form) writeCookie(headerForm(token), expire)
    keepForm('save_cookie', form)
    const record: TokenRecord = {
      token_type: tokenType,
      access_token: accessToken,
      expires_in: expire,
      userid,
      expires_at: expire === undefined ? undefined : Date.now() + expire * 1000,
    }
    keepForm('token', record)
  },
  /** The token of the last sign-in, whichever page it was on: landing pages leave only the cookie, so that one goes first. */
  read({ alsoExpired = false } = {}): KeptToken | undefined {
    const kept = parse(cookieForm()) ?? parse(localStorage.getItem('save_cookie') ?? '')
    const { access_token, userid, expires_at } = readRecord()
    if (!kept || kept.accessToken !== access_token || !expires_at) return kept
    const expire = (expires_at - Date.now()) / 1000
    return expire > 0 || alsoExpired ? { ...kept, userid, expire } : undefined
  },
  /** Whose token was kept last, also when its time is over. */
  owner: (): string | undefined => readRecord().userid,
  clear(): void {
    writeCookie('', 0)
    localStorage.removeItem('save_cookie')
    localStorage.removeItem('token')
  },
}
