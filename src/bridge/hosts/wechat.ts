import { sysAPI } from '@/common/api/sysPaths'
import { isWXWork } from '@/common/platform/platform'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { useSystemStore } from '@/common/stores/system/system.store'
import { fillShareMenus, SHARE_MENUS } from '../sharing/shareMenus'
import { messengerSdk } from './messengers'

interface WechatAuth { appId?: string; timestamp: number | string; noncestr: string; signature: string }
const getWechatAuth = (body: { requestUrl: string; clientType: 1 | 2; companyId?: string }): Promise<WechatAuth> => http.post(sysAPI().weixinAuth, body)

const inAddress = (name: string) => [location.search, location.hash.split('?')[1]].map((query) => new URLSearchParams(query).get(name)).find(Boolean) ?? undefined

/** Signs the page for WeChat or WeCom and fills the messenger's own share menus. */
export async function initWechat(): Promise<void> {
  const companyId = root.global.currentUser?.rootOrganization?.id ?? inAddress('company_id')
  if (isWXWork && !companyId) return
  const auth = await getWechatAuth({ requestUrl: location.href.split('#')[0]!, clientType: isWXWork ? 2 : 1, companyId })
  const sdk = await messengerSdk('wechat')
  sdk.config({ debug: false, appId: auth.appId ?? '', timestamp: auth.timestamp, nonceStr: auth.noncestr, signature: auth.signature, jsApiList: ['scanQRCode', ...SHARE_MENUS] })
  sdk.ready(() => {
    if (auth.appId) useSystemStore().SET_WECHAT_READY(true)
    fillShareMenus(sdk)
  })
}
