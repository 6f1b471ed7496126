import { KINDS, type DetailKind } from '@/common/guests/guests'
import { t } from '@/common/i18n/i18n'

/** What the company's site for computers publishes of itself. */
interface DesktopHost {
  global?: {
    currentUser?: { id?: string }
    /** Pages that guests may browse. */
    enableListPage?: string[]
    /** Details that they may open. */
    enableDetailBrowse?: Partial<Record<(typeof KINDS)[DetailKind], unknown>>
  }
  message?: { confirm: (question: { title: string; okText: string; cancelText: string; onOk?: () => void }) => void }
  redirectToLogin?: () => void
}
const host = () => (window as { app?: DesktopHost }).app ?? {}

// No page needs these yet.

/** `ifEnablePageApp` of that site. */
export function ifEnablePagePc(pageKey?: string): boolean {
  const { currentUser, enableListPage = [] } = host().global ?? {}
  if (currentUser?.id) return false
  return pageKey === 'home'
    ? enableListPage.includes('home-v')
    : enableListPage.some((page) => location.href.includes(page))
}

/** `browseDetailApp` of that site. */
export function browseDetailPc(kind?: DetailKind, pageKey?: string): boolean {
  const { global, message, redirectToLogin } = host()
  if (global?.currentUser?.id) return false
  if (kind && global?.enableDetailBrowse?.[KINDS[kind]] && ifEnablePagePc(pageKey)) {
    const [, ...pages] = location.href.split('branch-list-v/')
    if (pages.length) sessionStorage.setItem('pageId', pages.pop()!)
    else if (/home-v|\/home\/more\/layout/.test(location.href)) sessionStorage.setItem('pageId', 'home')
    return false
  }
  message?.confirm({
    title: t('mrl.458481149698772992'),
    okText: t('mrl.113326'),
    cancelText: t('mrl.105041'),
    onOk: redirectToLogin,
  })
  return true
}
