import { isDingTalk, isFeishu, isQing, isWechat, isWelink } from '@/common/platform/platform'
import { edition, settings } from '@/common/settings/site'
import type { SignOnConfig, SignOnConfigs } from '@/contracts/login'

declare module '@/common/settings/edition.types' {
  interface Edition {
    /**
     * Authorisation addresses of the messengers; "common" serves those that sign in through the platform's own bridge.
     * "${param}", "${templateCode}", "${CORPID}", "${appid}", "${scope}" and "${uri}" stand for what the app fills in.
     */
    messengerSignOn: Partial<Record<'WORK_WECHAT' | 'DING_TALK_MOBILE' | 'FEI_SHU' | 'common', string>>
  }
}

type Channel = 'WORK_WECHAT' | 'DING_TALK_MOBILE' | 'DING_TALK_H5_MINI_APP' | 'FEI_SHU' | 'YUN_ZHI_JIA' | 'WE_LINK'

/** The way in of the messenger in which the page runs, when the company has set it up. */
export function channelHere(configs: SignOnConfigs): Channel | undefined {
  const channels: [isHere: boolean, ...codes: Channel[]][] = [
    [isWechat, 'WORK_WECHAT'],
    [isDingTalk, 'DING_TALK_MOBILE', 'DING_TALK_H5_MINI_APP'],
    [isFeishu, 'FEI_SHU'],
    [isQing, 'YUN_ZHI_JIA'],
    [isWelink, 'WE_LINK'],
  ]
  return channels.flatMap(([isHere, ...codes]) => (isHere ? codes : [])).find((code) => configs[code])
}

function scopeOf({ scopeType, agentId }: SignOnConfig): string {
  return String(scopeType) === '1' ? `snsapi_privateinfo&agentid=${encodeURIComponent(agentId ?? '')}` : 'snsapi_base'
}

/** Where the messenger asks the member; it leads to our sign-on page, and that back here with `autoPath`. Nothing: the edition doesn't name its address. */
export function signOnAddress(
  channel: Channel,
  config: SignOnConfig,
  companyId: string,
  path: string,
): string | undefined {
  const own = channel === 'WORK_WECHAT' || channel === 'DING_TALK_MOBILE' || channel === 'FEI_SHU' ? channel : 'common'
  const template = edition<Partial<Record<string, string>>>('messengerSignOn', {})[own]
  if (!template) return undefined
  const page = channel === 'FEI_SHU' ? 'auth.html?authType=1&templateCode=FEI_SHU' : 'auth.html'
  const values: Record<string, string | undefined> = {
    param: `${companyId},${encodeURIComponent(encodeURIComponent(path))}`,
    templateCode: channel,
    CORPID: channel === 'YUN_ZHI_JIA' ? config.appId : config.corpId,
    appid: { WORK_WECHAT: config.corpId, DING_TALK_MOBILE: config.appId, FEI_SHU: config.appId, common: '' }[own],
    scope: scopeOf(config),
    uri: encodeURIComponent(`${settings().global.hostName}/app/wechat/${page}`),
  }
  return template.replace(/\$\{(\w+)\}/g, (place, name: string) => (name in values ? (values[name] ?? '') : place))
}
