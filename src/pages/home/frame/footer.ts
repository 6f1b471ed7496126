import type { FooterItem } from '@/common/stores/home/home.store'

const OTHER_NAMES: Record<string, string> = { '/home/center': 'management', '/home/course': 'home-course-preview', '/home/subject': 'home-subject-preview', '/home/new': 'home-new' }

/** Whether an entry of the footer is the page in front. */
export function checkClass({ url, pageId }: Pick<FooterItem, 'url' | 'pageId'>, page: { path: string; name?: unknown }): boolean {
  if (url === '/home') return /^\/home\/?$/.test(page.path) || page.name === 'business-home'
  if (url) return OTHER_NAMES[url] === page.name || page.path.endsWith(url)
  return page.name === 'home-branch-list' && Boolean(pageId) && page.path.includes(pageId!)
}

/** Which class of icons an image name belongs to; false for a picture. */
export const iconKind = (img: string): 'icon-com' | 'icon' | false => (img.startsWith('icon-com-') ? 'icon-com' : img.startsWith('icon-') && 'icon')

export const badgeOf = (count = 0): string => (count > 99 ? '99+' : count > 0 ? String(count) : '')

/** What guests may open from the footer of a business home, and where the home leads when its own tab is closed to whoever comes. */
export function guestPages(items: FooterItem[], isLogin: boolean): { enabled: string[]; leadTo?: FooterItem | '/login' } {
  const home = items.find(({ url }) => url === '/home')
  const open = items.filter((item) => item.show && item.access && item.pageId)
  const enabled = open.map(({ pageId, url }) => pageId || url)
  if (home?.access) enabled.push('business-home')
  if (home?.show) return { enabled, leadTo: home.access || isLogin ? undefined : (open[0] ?? '/login') }
  return { enabled, leadTo: isLogin ? items.find(({ show }) => show) : (open[0] ?? '/login') }
}
