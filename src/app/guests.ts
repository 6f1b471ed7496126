import { appBrowseWhiteList } from '@/common/guests/browseLists'
import { dispatch } from '@/common/dispatch'
import { useHomeStore } from '@/common/stores/home/home.store'

const DETAILS = { '/study/course/detail': 'course', '/study/subject/detail': 'subject', '/classdetails': 'train' } as const
const detailAt = (fullPath: string) => (Object.keys(DETAILS) as (keyof typeof DETAILS)[]).find((path) => fullPath.startsWith(path))

const isHome = (fullPath: string) => /^\/home\/?(\?|$)/.test(fullPath)

/** Which addresses a guest may open in this tenant: the listed pages as soon as it opens any, details by kind. */
export function guestMayBrowse(fullPath: string): boolean {
  // It asks the tenant itself whom it lets in, and its footer then tells the other pages.
  if (fullPath.startsWith('/business-home')) return true
  const { enableListPage, enableDetailBrowse, isHomeOpen } = useHomeStore()
  if (isHome(fullPath)) return isHomeOpen === true
  const detail = detailAt(fullPath)
  if (detail) return Boolean(enableDetailBrowse[DETAILS[detail]])
  if (enableListPage.some((page) => fullPath.includes(page))) return true
  return enableListPage.length > 0 && appBrowseWhiteList.some((path) => path !== '/branch-list' && fullPath.startsWith(path))
}

/** The same for a guest whose first page it is: what the tenant opens is asked for before they are sent to sign in. */
export async function whenGuestMayBrowse(fullPath: string): Promise<boolean> {
  if (guestMayBrowse(fullPath)) return true
  const mayBeOpen = isHome(fullPath) || detailAt(fullPath) || [...appBrowseWhiteList, '/paasrend/'].some((path) => fullPath.startsWith(path))
  if (!mayBeOpen || useHomeStore().isHomeOpen !== undefined) return false
  await dispatch('loadGuestRules').catch((failure: unknown) => console.warn('rules for guests', failure))
  return guestMayBrowse(fullPath)
}
