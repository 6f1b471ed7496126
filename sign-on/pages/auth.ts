/*
 * Signs a member in from a messenger's link, or fetches a code for another service when the
 * context has a redirectUri. The address is read once into a context that the later steps share; a
 * sign-in then exchanges the code for a token, stores it and leaves for the desktop site or the
 * phone app. Refusals are plain objects and end in onSignOnFailure, while Errors mean that no
 * usable answer came and are shown as such first.
 */
import '../shared/style.css'
import { cipherKeys, encrypt } from '@/common/platform/cipher'
import { isDingTalk, isQing } from '@/common/platform/platform'
import { keepStored } from '@/common/stored'
import { getFailLoginUrlPc } from '../shared/bridge'
import { callBack, isAllowedTarget } from '../shared/callBack'
import { SignOnConfirmModal } from '../shared/confirmModal'
import { allErrors, errorText } from '../shared/errorTexts'
import { dingTalkCode, loadMessengerApi, qingTicket } from '../shared/messengerApi'
import { encoded } from '../shared/query'
import { signOnRequest, type Refusal, type SignOnAnswer } from '../shared/request'
import { cacheLogin, desktopAddress, dropSignIn, saveCookie } from '../shared/signedIn'
import { hideLoading, leave, openWindow, showNoAnswer } from '../shared/view'
import { platforms, readSignOnParams, type SignOnContext } from './context'
import { customRedirect, PROVIDER } from './identityProvider'

const OPENED = '已经在外部浏览器打开该页面'

function openHandOff({ platform, newWin }: SignOnContext, address: string): void {
  // Without newWin=1 the page itself moves, and in WeLink it does so even with it.
  if (platform === platforms.WELINK || !newWin) return leave(address)
  openWindow(address, OPENED)
}

/** A code for another service. */
async function handCodeOn(context: SignOnContext): Promise<void> {
  const { code } = await signOnRequest<{ code?: string }>(
    'GET',
    `/api/v1/security-center/oauth2/code?companyId=${encoded(window.companyId ?? '')}`,
  )
  const { redirectUri } = context
  // Checked before the address is built, so a target that isAllowedTarget rejects never gets the
  // code; the page just stops loading and stays.
  if (!code || !isAllowedTarget(redirectUri)) return hideLoading()
  openHandOff(context, callBack(redirectUri, code))
}

async function messengerCode({ corpId }: SignOnContext): Promise<string> {
  // Empty means that there is nothing to ask the messenger for: exchangeCode then adds no code,
  // and one that came in the page's own query still goes along with it.
  if (!corpId || !(isDingTalk || isQing)) return ''
  await loadMessengerApi(isDingTalk ? 'dingtalk' : 'qing')
  return isDingTalk ? dingTalkCode(corpId) : qingTicket(corpId)
}

async function exchangeCode(context: SignOnContext): Promise<SignOnAnswer> {
  const code = await messengerCode(context)
  const own = location.search || '?'
  // The page's query is passed on as it stands, so the company is added only when it came another
  // way, such as inside state. In Feishu, ?code=1&state=c-1 with company c-1 becomes
  // ?code=1&state=c-1&loginType=3&companyId=c-1. The bare '?' lets the parameters follow an empty
  // query.
  const company = context.companyId && !own.includes('companyId=') ? `&companyId=${encoded(context.companyId)}` : ''
  return signOnRequest(
    'POST',
    `/api/v1/security-center/common-login/access-token${own}&loginType=${context.platform}${company}${code && `&code=${encoded(code)}`}`,
  )
}

/** The record of a message that was named by its own id. The member is signed in by now: without it the sign-on goes on. */
async function messageRecord(
  msgId: string,
  { userid, access_token, state }: SignOnAnswer,
): Promise<string | undefined> {
  try {
    // The company stands before the first comma of the state: c-1,/rank gives c-1.
    const companyId = decodeURIComponent(state ?? '').split(',')[0] ?? ''
    const headers = {
      Authorization: `Bearer__${access_token}`,
      mucompanyidheader: encrypt(companyId, cipherKeys.multiBaseKey),
    }
    return (
      await signOnRequest<{ id?: string }>(
        'GET',
        `/api/v1/aggregation/message-notice/find?msgId=${encoded(msgId)}&memberId=${encoded(userid)}`,
        { headers },
      )
    ).id
  } catch (failure) {
    console.warn('message', failure)
    return undefined
  }
}

async function onSignOnSuccess(context: SignOnContext, answer: SignOnAnswer): Promise<void> {
  saveCookie(answer)
  const { isPhone, msgId, taskType, taskId, web_url } = context
  const found = msgId ? await messageRecord(msgId, answer) : undefined
  const record = found ?? context.msgRecordId
  // A message found by msgId rules the task out. With a msgRecordId from the address instead, the
  // desktop road still prefers the message, the phone road the task.
  const task = taskType && taskId && !found ? `task/todo/transfer/${encoded(taskType)}/${encoded(taskId)}` : ''
  if (!isPhone) {
    const path = record
      ? `/message/detail/${encoded(record)}`
      : task
        ? `/${task}`
        : context.moduleParam.replace('business-home', 'home-v') || '/home'
    return openHandOff(context, desktopAddress(answer, { path, language: true }))
  }
  // A missing flag counts as 0 and 'logout' as NaN, so only a nonzero number becomes '2'.
  if (Number(localStorage.getItem('fromWxAuth'))) keepStored('fromWxAuth', '2')
  if (answer.company_name) keepStored('company_name', answer.company_name)
  cacheLogin(answer)
  const module = task || (record ? `message/details/${encoded(record)}` : context.moduleParam)
  // The phone app's route says business-home where the desktop's says home-v, so the replacement
  // runs the other way here.
  leave(`${web_url}/qrScan?autoPath=${encoded(module.replace('home-v', 'business-home'))}`)
}

async function onSignOnFailure(
  { companyId, isPhone, tenant, web_url, moduleParam }: SignOnContext,
  refusal: Refusal,
): Promise<void> {
  hideLoading()
  // The tenant's own texts come last and so win over the common ones for the same code.
  const text = errorText({ ...allErrors, ...tenant?.errorCode }, refusal?.errorCode)
  if (text && tenant?.key === PROVIDER)
    return void SignOnConfirmModal.confirm({ content: text, onOk: () => customRedirect(tenant) })
  if (text) alert(text)
  if (!isPhone) return openWindow((await getFailLoginUrlPc(companyId)) ?? location.origin, OPENED)
  const from = localStorage.getItem('fromWxAuth')
  // 'logout' needs its own test because it is no number. The flag is removed before leaving, so it
  // sends a member to authorizedLogin once.
  if (Number(from) || from === 'logout') {
    localStorage.removeItem('fromWxAuth')
    return leave(
      `${location.origin}/app/wechat/#/authorizedLogin?companyId=${encoded(companyId)}&loginPath=${encoded(moduleParam)}`,
    )
  }
  // The landing page also does what a class's code asks for.
  leave(`${web_url}/login?loginPath=${encoded(`/qrScan?autoPath=${encoded(moduleParam)}`)}`)
}

export async function signOn(): Promise<void> {
  const context = readSignOnParams()
  try {
    if (context.redirectUri) await handCodeOn(context)
    else await onSignOnSuccess(context, await exchangeCode(context))
  } catch (refusal) {
    const giveUp = (why: Refusal) => {
      // A code for another service is asked for by whoever is signed in.
      if (!context.redirectUri) dropSignIn()
      return onSignOnFailure(context, why)
    }
    // An Error refuses nobody, so the stored sign-in stays until the callback given to
    // showNoAnswer runs; from there it is handled like a refusal without a code.
    if (!(refusal instanceof Error)) return giveUp(refusal as Refusal)
    console.warn('sign-on', refusal)
    showNoAnswer(() => void giveUp({}))
  }
}
