import { edition } from '@/common/settings/site'
import { encoded } from './query'
import { signOnRequest } from './request'

export const BridgeLoginType = { CONFIG: 0, LOGIN: 1, LOGOUT: 2, CATCH: 3, SCAN: 4 } as const
export const BridgePlatformType = {
  ORDER: 0,
  WXWORK: 1,
  DINGTALK: 2,
  WECHAT: 3,
  WELINK: 4,
  QING: 5,
  FEISHU: 6,
  PC: 10,
  H5: 11,
} as const

const PHONE =
  /android|avantgo|blackberry|bb|playbook|iemobile|kindle|meego|midp|phone|palm|webos|hpwos|opera mini|opera mobi|iphone|ipod|ipad/i
/** The first mark found counts: one messenger's agent holds the mark of another. */
const MARKS = [
  ['wxwork', 'WXWORK'],
  ['dingtalk', 'DINGTALK'],
  ['micromessenger', 'WECHAT'],
  ['weilink', 'WELINK'],
  ['qing', 'QING'],
  ['feishu', 'FEISHU'],
] as const

export function platformOf(agent: string): number {
  const text = agent.toLowerCase()
  const mark = MARKS.find(([word]) => text.includes(word))
  return BridgePlatformType[mark?.[1] ?? (PHONE.test(text) ? 'H5' : 'PC')]
}

/** One record for the page: the tenant's rule, and what the last sign-out answered. */
const state = { companyId: '', initRuleConfig: false, switch: true, emptyFlag: '' }

interface RuleAnswer {
  LOGIN_PAGE_CONFIG?: { value?: string }
}

/** Whether the security centre decides where members of the tenant sign in; unknown counts as yes, for this call alone. */
async function isBridgeOn(isPhoneSide: boolean, companyId: string, loginType: number): Promise<boolean> {
  const tenant = companyId || (isPhoneSide ? (localStorage.getItem('app_organization_id') ?? '') : '')
  if (tenant !== state.companyId) Object.assign(state, { companyId: tenant, initRuleConfig: false, switch: true })
  if (state.initRuleConfig) return state.switch
  const off = edition<{ desktop?: string[]; phone?: string[] }>('bridgeOffTenants', {})
  if (off[isPhoneSide ? 'phone' : 'desktop']?.includes(tenant))
    return !Object.assign(state, { initRuleConfig: true, switch: false })
  // The desktop site reads the rule itself; of its sign-ins and sign-outs nothing is known here.
  if (!isPhoneSide && loginType !== BridgeLoginType.CATCH) return state.switch
  try {
    const { LOGIN_PAGE_CONFIG } = await signOnRequest<RuleAnswer>(
      'GET',
      `/api/v1/system/rule-config/getkeys?keys=LOGIN_PAGE_CONFIG&organizationId=${encoded(tenant)}`,
      { timeout: 10_000 },
    )
    const { withoutSecurityCenter } = JSON.parse(LOGIN_PAGE_CONFIG?.value || '{}') as {
      withoutSecurityCenter?: number | string
    }
    Object.assign(state, { initRuleConfig: true, switch: Number(withoutSecurityCenter) !== 1 })
  } catch (error) {
    console.warn('rule of the sign-in page', error)
  }
  return state.switch
}

/** The bare value of a cookie form or of the stored record, as sign-outs carry it. */
function accessToken(isPhoneSide: boolean): string {
  if (isPhoneSide) return (localStorage.getItem('save_cookie') ?? '').replace(/^[^=]*=/, '')
  try {
    const { token_type, access_token } = JSON.parse(localStorage.getItem('token') ?? '{}') as {
      token_type?: string
      access_token?: string
    }
    return access_token ? `${token_type}__${access_token}` : ''
  } catch {
    return '' // A damaged record counts as none.
  }
}

async function ask(
  loginType: number,
  {
    isPhoneSide,
    companyId = '',
    route = location.hash.slice(1),
  }: { isPhoneSide: boolean; companyId?: string; route?: string },
): Promise<string | undefined> {
  if (!(await isBridgeOn(isPhoneSide, companyId, loginType))) return undefined
  const isSignOut = loginType === BridgeLoginType.LOGOUT
  // The route travels enciphered for an address twice: once for whoever it is handed on to.
  const address =
    `/api/v1/security-center/common-login/bridge/config?companyId=${encoded(state.companyId)}&returnType=1&loginType=${loginType}&platformType=${platformOf(navigator.userAgent || navigator.vendor)}` +
    `&state=${encoded(encoded(route))}${state.emptyFlag && `&emptyFlag=${encoded(state.emptyFlag)}`}`
  try {
    const { code, data } = await signOnRequest<{ code: number; data?: string }>('GET', address, {
      timeout: 10_000,
      headers: isSignOut ? { access_token: accessToken(isPhoneSide) } : {},
    })
    if (code !== 200) return undefined
    if (isSignOut) state.emptyFlag = data ?? ''
    if (loginType === BridgeLoginType.LOGIN) state.emptyFlag = ''
    return data
  } catch (error) {
    console.warn('security centre', error)
    return undefined
  }
}

/** Where to go; nothing when the caller's own page serves. None of them rejects. */
export const getLoginUrlPc = () => ask(BridgeLoginType.LOGIN, { isPhoneSide: false })
export const getLoginUrlH5 = () => ask(BridgeLoginType.LOGIN, { isPhoneSide: true })
export const logoutPc = () => ask(BridgeLoginType.LOGOUT, { isPhoneSide: false })
export const logoutH5 = () => ask(BridgeLoginType.LOGOUT, { isPhoneSide: true })
export const getFailLoginUrlPc = (companyId: string) =>
  ask(BridgeLoginType.CATCH, { isPhoneSide: false, companyId, route: '/home' })
export const getFailLoginUrlH5 = () => ask(BridgeLoginType.CATCH, { isPhoneSide: true, route: '/business-home' })
