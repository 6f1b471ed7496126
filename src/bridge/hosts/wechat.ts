import { until } from '@vueuse/core'
import { isWXWork } from '@/common/platform/platform'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { followPages, SHARE_MENUS } from '../sharing/shareMenus'
import { getWechatAuth } from '../sharing/sharing.api'
import { inAddress } from './inAddress'
import { messengerSdk } from './messengers'

const companyOfMember = () => root.global.currentUser?.rootOrganization?.id

/** The member's company may still be on its way, and WeCom signs for none but a company: then also the next sign-in is waited for. */
async function findCompany(): Promise<string | undefined> {
  const known = companyOfMember() ?? inAddress('company_id')
  return known || !(isWXWork || useLoginStore().isLogin) ? known : until(companyOfMember).toBeTruthy()
}

/** Signs the page for WeChat or WeCom and fills the messenger's own share menus. */
export async function initWechat(): Promise<void> {
  const companyId = await findCompany()
  const auth = await getWechatAuth({
    requestUrl: location.href.split('#')[0]!,
    clientType: isWXWork ? 2 : 1,
    companyId,
  })
  const sdk = await messengerSdk('wechat')
  sdk.config({
    debug: false,
    appId: auth.appId ?? '',
    timestamp: auth.timestamp,
    nonceStr: auth.noncestr,
    signature: auth.signature,
    jsApiList: ['scanQRCode', ...SHARE_MENUS],
  })
  sdk.ready(() => {
    if (auth.appId) useSystemStore().SET_WECHAT_READY(true)
    followPages(sdk)
  })
}
