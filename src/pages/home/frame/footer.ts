import { upTo99 } from '@/common/format/numbers'
import { appSkillIdentificationUrl } from '@/common/guests/tenantPages'
import type { FooterItem } from '@/common/stores/home/home.store'

const OTHER_NAMES: Record<string, string> = {
  // Its address leads on to there.
  '/home/center': 'profile',
  '/home/course': 'home-course-preview',
  '/home/subject': 'home-subject-preview',
  '/home/new': 'home-new',
}

/** Whether an entry of the footer stands for the page in front. */
export function checkClass(
  { url, pageId }: Pick<FooterItem, 'url' | 'pageId'>,
  page: { path: string; name?: unknown },
): boolean {
  if (url === '/home') return /^\/home\/?$/.test(page.path) || page.name === 'business-home'
  if (url) return OTHER_NAMES[url] === page.name || page.path.endsWith(url.split('?')[0]!)
  return page.name === 'home-branch-list' && Boolean(pageId) && page.path.includes(pageId!)
}

/** Whether a tab is a list that can be searched. */
export const searchCheck = (path: string): boolean =>
  /course|subject|class|gensee|knowledge|exam|research|match|ask/.test(path)

/** Classes of an entry's icon; nothing for a picture. The older set has a second drawing for the current entry. */
export function iconClasses(img = 'icon-com-grid', isCurrent: boolean): string[] | undefined {
  const set = img.startsWith('icon-com-') ? 'icon-com' : img.startsWith('icon-') ? 'icon' : undefined
  return set && [set, isCurrent && set === 'icon' ? `${img}1` : img, isCurrent ? 'FooterNavBtnOnBg' : 'FooterNavBtnBg']
}

/** What stands there until a home has been loaded once. */
export const firstTabs: FooterItem[] = [
  { id: 'home', url: '/home', img: 'icon-com-home', name: '', i18nKey: 'mrl.101945', show: true },
  { id: 'profile', url: '/home/profile', img: 'icon-com-user', name: '', i18nKey: 'mrl.home.profile', show: true },
]

export const badgeOf = (count = 0): string => (count > 0 ? String(upTo99(count)) : '')

/** What guests may open from the footer of a business home, and where the home leads when its own tab is closed to whoever comes. */
export function guestPages(
  items: FooterItem[],
  isLogin: boolean,
): { enabled: string[]; leadTo?: FooterItem | '/login' } {
  const home = items.find(({ url }) => url === '/home')
  const open = items.filter(
    ({ show, access, pageId, url }) => show && access && (pageId || url === appSkillIdentificationUrl),
  )
  const enabled = open.map(({ pageId, url }) => pageId || url)
  if (home?.access) enabled.push('business-home')
  if (home?.show) return { enabled, leadTo: home.access || isLogin ? undefined : (open[0] ?? '/login') }
  return { enabled, leadTo: isLogin ? items.find(({ show }) => show) : (open[0] ?? '/login') }
}
