/*
 * Signs members in from portal links, tickets and messenger codes, with one exported function per
 * kind of link. They share a course: read the address, get an answer from the sign-on service,
 * save the cookie, then go to the app or the desktop site. commonAuth may take the answer from a
 * sign-in kept in a cookie and a matching localStorage record instead of asking. Failures split in
 * two: a refusal drops the stored sign-in, an Error leaves it until the member has been told that
 * no answer came.
 */
import '../shared/style.css'
import { keepStored, readStored } from '@/common/stored'
import { allErrors, companyErrors, errorText } from '../shared/errorTexts'
import { encoded, isPhone, query, readState, safeId } from '../shared/query'
import { signOnRequest, type Refusal, type SignOnAnswer } from '../shared/request'
import { cacheLogin, desktopAddress, dropSignIn, saveCookie } from '../shared/signedIn'
import { hideLoading, leave, openWindow, showNoAnswer, showResult } from '../shared/view'
import { appAddress } from './context'

const GOING = '登录成功正在跳转...'
const device = () => `&system=${encoded(navigator.platform)}&terminal=${encoded(navigator.vendor)}`
/**
 * The callers pass loginType 1 from dingtalkAuth, 2 by default from freeAuth, and 3 or 4 by
 * default from commonAuth.
 */
const ticketSignOn = (code: string, companyId: string, loginType: string | number) =>
  signOnRequest<SignOnAnswer>(
    'GET',
    `/api/v1/security-center/free-login/auth?code=${encoded(code)}&companyId=${encoded(companyId)}&type=1&loginType=${encoded(loginType)}${device()}`,
    { asGuest: true },
  )

/** The app chooses its scanner by this. */
const keepScanFlag = (qrSwitch: string, companyId: string) =>
  keepStored('freeAuthAppScan', { qrSwitch, companyId }, sessionStorage)

/** What a page that knows only the companies' refusals does with any. */
function explain(refusal: Refusal | Error, otherwise: () => void): void {
  // The sign-in is kept here. When the callback runs, the empty refusal takes the road below,
  // which drops it.
  if (refusal instanceof Error) return showNoAnswer(() => explain({}, otherwise))
  dropSignIn()
  const text = companyErrors[refusal?.errorCode ?? '']
  if (!text) return otherwise()
  // A company's refusal ends on this page: the text stays visible behind the alert, and otherwise
  // isn't called.
  hideLoading()
  showResult(text)
  alert(text)
}

/** Asks nobody, so that a stranger's link doesn't sign anybody out either. */
function refuseTicket(): void {
  hideLoading()
  showResult('这个登录链接无效，请联系管理员。')
}

/**
 * Stored beside the cookie to say whose token it holds. Here until is a time in milliseconds,
 * whereas expires_in counts seconds.
 */
interface CachedSignIn extends Pick<SignOnAnswer, 'userid' | 'company_domain'> {
  companyId?: string
  account?: string
  until?: number
}

/** A portal that opens the page again and again needn't ask each time, as long as it means the same person. */
function cachedSignIn(companyId: string, account: string): SignOnAnswer | undefined {
  // The cookie's max-age ends the kept sign-in: once the browser drops it, the record alone yields
  // nothing.
  const form = document.cookie
    .split(/; */)
    .find((entry) => entry.startsWith('cacheLoginToken='))
    ?.slice('cacheLoginToken='.length)
  const kept = readStored<CachedSignIn>('cacheLoginData', { userid: '' })
  if (!form || kept.companyId !== companyId || kept.account !== account) return undefined
  const { userid, company_domain, until = 0 } = kept
  // The first and the last separator are used because the token may contain one itself:
  // Bearer__a__b=__600 gives Bearer and a__b=. The number at the end isn't read; the seconds left
  // come from until, so 100 seconds into 600 the answer says 500.
  const [start, end] = [form.indexOf('__'), form.lastIndexOf('__')]
  return {
    userid,
    company_domain,
    token_type: form.slice(0, start),
    access_token: form.slice(start + 2, end),
    expires_in: Math.floor((until - Date.now()) / 1000),
  }
}

function keepSignIn(
  { token_type, access_token, expires_in, userid, company_domain }: SignOnAnswer,
  companyId: string,
  account: string,
): void {
  // Without its record the token would pass for the one of whoever was kept before.
  if (
    !keepStored('cacheLoginData', { userid, company_domain, companyId, account, until: Date.now() + expires_in * 1000 })
  )
    return localStorage.removeItem('cacheLoginData')
  document.cookie = `cacheLoginToken=${token_type}__${access_token}__${expires_in}; path=/; max-age=${expires_in}; samesite=lax${location.protocol === 'https:' ? '; secure' : ''}`
}

/** The newer service answers refusals with status 200. */
async function newerSignOn(loginType: string | number): Promise<SignOnAnswer> {
  // The page's whole query goes along, and a loginType in it wins over the one passed in.
  const own = location.search || '?'
  const { errorCode, message, data } = await signOnRequest<Refusal & { data: SignOnAnswer }>(
    'POST',
    `/api/v1/security-center/common-login/auth${own}${own.includes('loginType') ? '' : `&loginType=${loginType}`}`,
    { asGuest: true },
  )
  // A missing code or 0 counts as success. Anything thrown here is a plain object, so that
  // commonAuth takes it for a refusal, and isAnswered sends the member to the login page rather
  // than to the bare app address.
  if (Number(errorCode)) throw { errorCode, message, isAnswered: true }
  return data
}

export async function commonAuth(): Promise<void> {
  const [companyId, qrSwitch, ticket] = [safeId(query('companyId')), query('qrswitch'), query('ticket')]
  // 3 stands for the desktop road below and 4 is the phone's default; a loginType in the address
  // overrides the device.
  const loginType = query('loginType') || (isPhone() ? 4 : 3)
  const web_url = appAddress(qrSwitch, companyId)
  // Stored before anything is asked, so the app finds it after a refusal as well.
  keepScanFlag(qrSwitch, companyId)
  try {
    // Loaded inside the try, so a failed download becomes an Error that is explained like a
    // missing answer.
    const { codeOf, isTicketKind } = await import('../shared/ticket')
    if (!isTicketKind(query('ticketType'))) return refuseTicket()
    const account = ticket && codeOf(ticket, query('ticketType'))
    // Neither a messenger's code nor a ticket that only the server can read tells whose it is.
    const whose = query('loginCache') === '1' && account ? `${account} ${query('authType')}` : ''
    // An empty whose switches keeping off, both here and after the answer. It includes the
    // authType, so the same account with another authType is asked for anew.
    const kept = whose ? cachedSignIn(companyId, whose) : undefined
    const answer =
      kept ??
      (await (query('version') === '2'
        ? newerSignOn(loginType)
        : ticketSignOn(account || query('code'), companyId, loginType)))
    saveCookie(answer)
    // A kept answer isn't written again, so reopening the page doesn't push its end further away.
    if (whose && !kept) keepSignIn(answer, companyId, whose)
    const record = query('msgRecordId')
    // The desktop gets the sign-in through the address built from the answer, so cacheLogin is
    // left to the phone road.
    if (Number(loginType) === 3) {
      const address = desktopAddress(answer, { path: record && `/message/detail/${encoded(record)}` })
      return query('newWin') === '1' ? openWindow(address, '已经在新窗口打开该页面') : leave(address)
    }
    cacheLogin(answer)
    hideLoading()
    showResult(GOING)
    leave(`${web_url}${record && `/message/details/${encoded(record)}`}`)
  } catch (error) {
    // Errors go first, because the steps below would sign the member out.
    if (error instanceof Error) return explain(error, () => leave(`${web_url}/login?loginPath=${encoded('/home')}`))
    const refusal = error as Refusal & { isAnswered?: boolean }
    dropSignIn()
    hideLoading()
    alert(errorText(allErrors, refusal?.errorCode) || '登录失败，请刷新重试')
    leave(refusal?.isAnswered ? `${web_url}/login?loginPath=${encoded('/home')}` : web_url)
  }
}

export async function freeAuth(): Promise<void> {
  const [companyId, qrSwitch] = [safeId(query('companyId')), query('qrswitch')]
  // The home route is part of the address, so success and a refusal without a company text lead to
  // the same place.
  const web_url = `${appAddress(qrSwitch, companyId)}/home`
  keepScanFlag(qrSwitch, companyId)
  try {
    const { codeOf, isTicketKind } = await import('../shared/ticket')
    if (!isTicketKind(query('ticketType'))) return refuseTicket()
    const answer = await ticketSignOn(codeOf(query('ticket'), query('ticketType')), companyId, query('loginType') || 2)
    saveCookie(answer)
    cacheLogin(answer)
    hideLoading()
    showResult(GOING)
    leave(web_url)
  } catch (refusal) {
    explain(refusal as Refusal, () => leave(web_url))
  }
}

export async function dingtalkAuth(): Promise<void> {
  // The default applies only when the state yields no module at all; an empty string would stay
  // empty.
  const { companyId: named, module = '/home' } = readState(query('state'))
  const companyId = safeId(named)
  const web_url = appAddress(0, companyId)
  const record = query('msgRecordId')
  try {
    const answer = await ticketSignOn(query('code'), companyId, 1)
    saveCookie(answer)
    if (!isPhone())
      return openWindow(
        desktopAddress(answer, { path: record ? `/message/detail/${encoded(record)}` : '/home', language: true }),
        '已经在外部浏览器打开该页面',
      )
    cacheLogin(answer)
    // The whole route is encoded as one value: record 9 gives message%2Fdetails%2F9.
    leave(`${web_url}/qrScan?autoPath=${encoded(record ? `message/details/${record}` : module)}`)
  } catch (refusal) {
    // Only a refusal on the desktop ends here. An Error goes on to explain, which leaves the
    // stored sign-in alone.
    if (!isPhone() && !(refusal instanceof Error)) {
      dropSignIn()
      return openWindow(location.origin, '登录失败，请手动登录或联系管理员')
    }
    explain(refusal as Refusal, () => leave(`${web_url}/login?loginPath=${encoded(module)}`))
  }
}

export async function wechatAuth(): Promise<void> {
  // Here state is the company's id itself, not a company and a module. The code is encoded on
  // reading and goes into either road as it is.
  const [state, type, code] = [safeId(query('state')), query('type'), encoded(query('code'))]
  const companyId = state || safeId(query('companyId'))
  const web_url = `${appAddress(query('qrswitch'), companyId)}/home`
  // With a type the company comes from companyId, without one from state, whichever of the two the
  // app address uses.
  const road = type
    ? `xiaoke/auth?code=${code}&companyId=${encoded(safeId(query('companyId')))}&type=${encoded(type)}`
    : `celebrity/auth?code=${code}&companyId=${encoded(state)}`
  try {
    const answer = await signOnRequest<SignOnAnswer>('GET', `/api/v1/security-center/${road}${device()}`, {
      asGuest: true,
    })
    saveCookie(answer)
    cacheLogin(answer)
    leave(web_url, { after: 100 })
  } catch (refusal) {
    explain(refusal as Refusal, () => leave(web_url))
  }
}
