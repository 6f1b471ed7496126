import { isDingTalk, isFeishu, isWelink, isWechat, isWXWork } from '@/common/platform/platform'
import { edition } from '@/common/settings/site'
import { encoded, isPhone, query, readState, safeId } from '../shared/query'

/** Numbers of the messengers at the sign-on service; inside WeLink the hand-off moves the page itself. */
export const platforms = { DINGDING: 1, WORKWECHAT: 2, FEISHU: 3, WELINK: 4 } as const

export interface TenantRow {
  companyId: string
  key?: string
  errorCode?: Record<string, string>
  funcId?: string
}
export interface Provider {
  entry: string
  authorize: string
  clientId: string
}

export interface SignOnContext {
  companyId: string
  moduleParam: string
  msgRecordId: string
  msgId: string
  taskType: string
  taskId: string
  newWin: boolean
  corpId: string
  isPhone: boolean
  platform: number
  /** The caller wants a code instead of the app. */
  redirectUri: string
  web_url: string
  tenant?: TenantRow
}

const OAUTH2 = 'oauth2'

function platformOf(): number {
  if (isDingTalk) return platforms.DINGDING
  if (isWXWork || isWechat) return platforms.WORKWECHAT
  if (isFeishu) return platforms.FEISHU
  return isWelink ? platforms.WELINK : 0
}

/** The app with the scan switch and the tenant in its address, ready for a route. */
export const appAddress = (qrSwitch: string | number, companyId: string): string =>
  `${location.origin}/app/wechat/?controlsSwitch=${encoded(qrSwitch)}&company_id=${encoded(companyId)}&t=${Math.random()}#`

export function readSignOnParams(): SignOnContext {
  const state = query('state')
  const { companyId: inState, module } = readState(state)
  const companyId = safeId((state ? inState : query('companyId')).trim())
  return {
    companyId,
    moduleParam: module || '/home',
    msgRecordId: query('msgRecordId'),
    msgId: query('msgId'),
    taskType: query('type'),
    taskId: query('taskId'),
    newWin: query('newWin') === '1',
    corpId: query('corpId'),
    isPhone: isPhone(),
    platform: platformOf(),
    redirectUri: query('from') === OAUTH2 ? query('redirectUri') : '',
    web_url: appAddress(isDingTalk ? 0 : query('qrswitch'), companyId),
    tenant: edition<TenantRow[]>('tenantCustomTable', []).find((row) => row.companyId === companyId),
  }
}
