import { oauthAddress, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { CompanyRecord } from '@/common/api/system.api'
import { http } from '@/common/request/http'
import { dropSilentRequests } from '@/common/request/silent'
import { settings } from '@/common/settings/site'
import type { AuthToken } from '@/common/identity/session.types'
import type { SignOnConfigs } from '@/contracts/login'
import { sysLoginPaths } from './paths'

type Body = Record<string, unknown>

/** The server wants more than the password: "0" a code from the phone, "1" the password. */
export interface SecondFactor {
  /** The sign-in that waits for it. */
  factorMark: string
  factorType: string
  changeUrl?: boolean
}
export type SignInAnswer = AuthToken | SecondFactor
export const isSecondFactor = (answer: SignInAnswer): answer is SecondFactor =>
  Boolean((answer as SecondFactor).factorMark)

/** Milliseconds that a member watches the button before they hear that nothing comes. */
export const PATIENCE = 20_000
const SILENCE = 2000

/** The bodies hold passwords and codes, so they travel enciphered. */
function send<T>(path: string, body: Body): Promise<T> {
  // Questions that hang would keep the sign-in waiting for a connection.
  dropSilentRequests(SILENCE)
  return http.post(
    oauthAddress(path),
    { clientType: 2, clientId: settings().global.client_id, ...body, encrypt: true },
    { timeout: PATIENCE },
  )
}

export const accountLogin = (body: {
  username: string
  pword: string
  company_name: string
  captcha?: string
  captchaKey?: string
}): Promise<SignInAnswer> => send('login', { ...body, grant_type: settings().global.grant_type })

export const dynamicLogin = (body: {
  username: string
  dynamicPassword: string
  company_name: string
}): Promise<SignInAnswer> => send('dynamic-login', body)

/** Sends a code to the phone; `time` is the wait until the next one, in seconds. */
export const getDynamicPwdAction = (body: {
  username: string
  company_name: string
  factorMark?: string
  factorLogin?: true
}): Promise<{ time: number | string }> => send('dynamic-code', body)

/** Completes a sign-in that waits for its second factor; `loginData` is the request that began it. */
export const doSecondaryLoginAction = ({ params, loginData }: { params: Body; loginData: Body }): Promise<AuthToken> =>
  send('secondary-login', { company_name: loginData.company_name, ...params })

/** By the code that a messenger gave: 1 WeCom, 3 WeChat. */
export const doWechatLogin = (body: {
  authCode: string
  thirdAuthType: 1 | 3
  companyId: string
}): Promise<SignInAnswer> => send('third-authorized/login', body)

/** The key of the next captcha picture. */
export const setCookieToken = ({ oid, companyName }: { oid: string; companyName: string }): Promise<string> =>
  http.get(oauthAddress('captcha-key'), { params: { organization_id: oid, company_name: companyName } })

/** A captcha picture; the tenant may be named in the headers. */
export const getCaptcha = (url: string, headers: Record<string, string>): Promise<Blob> =>
  http.get(url, { dataType: 'blob', headers })

/** The company of that name; a refusal with 90123 means that there is none. */
export async function validateCompany(name: string): Promise<{ id: string; name: string }> {
  const { encrypt } = await import('@/common/platform/cipher')
  return http.post(oauthAddress('company/validate'), { company_name: encrypt(name) }, { timeout: PATIENCE })
}

/** The company's ways in through messengers and other sites. */
export const commonLoginConfig = (params: { companyId: string }): Promise<SignOnConfigs> =>
  http.get(sysAPI().checkUserLoginNew, { params })
export const checkoutUserLoginNew = commonLoginConfig
export const getOauthConfig = (params: {
  companyId: string
  returnType: number
  loginType: number
  platformType: number
  state: string
}): Promise<{ data?: string }> => http.get(servicePath('security-center/common-login/bridge/config'), { params })

export interface WebConfig {
  value: string | null
  organizationId?: string
}
/** A rule of the tenant for guests; `oid`: its key, "&organizationId=" and the organisation's id. */
export const getWebConfByKeyAction = ({ oid }: { oid: string }): Promise<WebConfig> =>
  http.get(sysLoginPaths().websiteHost + oid)

/** Also for guests: it names the tenant of a scanned link. */
export const getCloudCompany = (params: { ids: string }): Promise<CompanyRecord[]> =>
  http.get(servicePath('system/company/find-by-ids'), { params })
