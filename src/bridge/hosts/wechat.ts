import { sysAPI } from '@/common/api/sysPaths'
import { dispatch } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { isWXWork } from '@/common/platform/platform'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { useSystemStore } from '@/common/stores/system/system.store'
import { messengerSdk } from './messengers'

interface WechatAuth { appId?: string; timestamp: number | string; noncestr: string; signature: string }
const getWechatAuth = (body: { requestUrl: string; clientType: 1 | 2; companyId?: string }): Promise<WechatAuth> => http.post(sysAPI().weixinAuth, body)

const SHARE_MENUS = ['onMenuShareTimeline', 'onMenuShareAppMessage', 'onMenuShareQQ', 'onMenuShareQZone'] as const
const rootOrganization = () => root.global.currentUser?.rootOrganization?.id
const inAddress = (name: string) => [location.search, location.hash.split('?')[1]].map((query) => new URLSearchParams(query).get(name)).find(Boolean) ?? undefined

/** Messengers cut an address at "#", so the landing page of scanned codes carries its path in the query. */
export function shareAddress(): string {
  const [page, path = ''] = location.href.split('#')
  if (!location.href.includes('qrScan')) return location.href
  const organization = rootOrganization()
  return `${page}?routerPath=${encodeURIComponent(path)}${organization ? `&organization=${organization}` : ''}`
}

/** A share that isn't counted is no reason to trouble the member. */
function countShare(): void {
  const id = String(currentPage().params.id ?? '')
  const at = (part: string) => location.href.includes(part)
  const count = !id ? undefined
    : at('study/course/detail/') || at('study/subject/detail/') ? dispatch('componentsShareCount', { courseId: id })
      : at('activity/research/') ? dispatch('componentsResearchShareCount', id)
        : at('qDetails/') ? dispatch('doShareAskCount', id) : undefined
  count?.catch((error: unknown) => console.warn('share count', error))
}

/** Signs the page for WeChat or WeCom and fills the messenger's own share menus. */
export async function initWechat(): Promise<void> {
  const companyId = rootOrganization() ?? inAddress('company_id')
  if (isWXWork && !companyId) return
  const auth = await getWechatAuth({ requestUrl: location.href.split('#')[0]!, clientType: isWXWork ? 2 : 1, companyId })
  const sdk = await messengerSdk('wechat')
  sdk.config({ debug: false, appId: auth.appId ?? '', timestamp: auth.timestamp, nonceStr: auth.noncestr, signature: auth.signature, jsApiList: ['scanQRCode', ...SHARE_MENUS] })
  sdk.ready(() => {
    if (auth.appId) useSystemStore().SET_WECHAT_READY(true)
    const address = shareAddress()
    const share = { title: document.title, desc: address, link: address, type: '', dataUrl: '', success: countShare, cancel() {}, fail() {}, complete() {} }
    for (const menu of SHARE_MENUS) sdk[menu](share)
  })
}
