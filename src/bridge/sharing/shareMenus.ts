import { useTitle } from '@vueuse/core'
import { watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { isWechat, isWXWork } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { messengerSdk, type WechatSdk } from '../hosts/messengers'

export const SHARE_MENUS = [
  'onMenuShareTimeline',
  'onMenuShareAppMessage',
  'onMenuShareQQ',
  'onMenuShareQZone',
] as const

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
  const count: Promise<unknown> | undefined = !id
    ? undefined
    : at('study/course/detail/') || at('study/subject/detail/')
      ? dispatch('componentsShareCount', { courseId: id })
      : at('activity/research/')
        ? dispatch('componentsResearchShareCount', id)
        : at('qDetails/')
          ? dispatch('doShareAskCount', id)
          : undefined
  quietly('share count', count)
}

interface Card {
  imgUrl: string
  title: string
}
/** What pages have told, by address: one that is kept alive doesn't tell again when the member comes back. */
const cards = new Map<string, Card>()

/** What WeChat's own menus share of the current page. */
export function fillShareMenus(sdk: WechatSdk): void {
  const { title, imgUrl } = cards.get(location.href) ?? {
    title: document.title || root.global.organization?.name,
    imgUrl: undefined,
  }
  const address = shareAddress()
  const share = {
    title,
    desc: address,
    link: address,
    type: '',
    dataUrl: '',
    ...(imgUrl && { imgUrl }),
    success: countShare,
    cancel() {},
    fail() {},
    complete() {},
  }
  for (const menu of SHARE_MENUS) sdk[menu](share)
}

/** The menus keep what they were given last, so each page fills them anew. */
export function followPages(sdk: WechatSdk): void {
  const title = useTitle(null, { observe: true })
  watch([() => currentPage().fullPath, title], () => fillShareMenus(sdk), { flush: 'post', immediate: true })
}

export async function wechatConfig(card: Card): Promise<void> {
  if (!isWechat && !isWXWork) return
  cards.set(location.href, card)
  try {
    const sdk = await messengerSdk('wechat')
    sdk.ready(() => fillShareMenus(sdk))
  } catch (error) {
    console.warn('share card', error) // The page can be read all the same.
  }
}
