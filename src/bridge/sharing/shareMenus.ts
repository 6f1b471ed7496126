import { dispatch } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { isWechat, isWXWork } from '@/common/platform/platform'
import { root } from '@/common/root'
import { messengerSdk, type WechatSdk } from '../hosts/messengers'

export const SHARE_MENUS = ['onMenuShareTimeline', 'onMenuShareAppMessage', 'onMenuShareQQ', 'onMenuShareQZone'] as const

/** Messengers cut an address at "#", so the landing page of scanned codes carries its path in the query. */
export function shareAddress(): string {
  const [page, path = ''] = location.href.split('#')
  if (!location.href.includes('qrScan')) return location.href
  const organization = root.global.currentUser?.rootOrganization?.id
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

interface Card { imgUrl: string; title: string }
/** What the page told, and where: the menus are filled again once the messenger has checked the app. */
let told: (Card & { page: string }) | undefined

/** What WeChat's own menus share of the current page. */
export function fillShareMenus(sdk: WechatSdk): void {
  const { title, imgUrl } = told?.page === location.href ? told : { title: document.title || root.global.organization?.name, imgUrl: undefined }
  const address = shareAddress()
  const share = { title, desc: address, link: address, type: '', dataUrl: '', ...(imgUrl && { imgUrl }), success: countShare, cancel() {}, fail() {}, complete() {} }
  for (const menu of SHARE_MENUS) sdk[menu](share)
}

export async function wechatConfig(card: Card): Promise<void> {
  if (!isWechat && !isWXWork) return
  told = { ...card, page: location.href }
  try {
    const sdk = await messengerSdk('wechat')
    sdk.ready(() => fillShareMenus(sdk))
  } catch (error) {
    console.warn('share card', error) // The page can be read all the same.
  }
}
