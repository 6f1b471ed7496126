import { appBrowseWhiteList } from '@/common/guests/browseLists'
import { useHomeStore } from '@/common/stores/home/home.store'

const DETAILS = { '/study/course/detail': 'course', '/study/subject/detail': 'subject', '/classdetails': 'train' } as const

/** Which addresses a guest may open in this tenant: the listed pages as soon as it opens any, details by kind. */
export function guestMayBrowse(fullPath: string): boolean {
  // It asks the tenant itself whom it lets in, and its footer then tells the other pages.
  if (fullPath.startsWith('/business-home')) return true
  const { enableListPage, enableDetailBrowse } = useHomeStore()
  const detail = (Object.keys(DETAILS) as (keyof typeof DETAILS)[]).find((path) => fullPath.startsWith(path))
  if (detail) return Boolean(enableDetailBrowse[DETAILS[detail]])
  if (enableListPage.some((page) => fullPath.includes(page))) return true
  return enableListPage.length > 0 && appBrowseWhiteList.some((path) => path !== '/branch-list' && fullPath.startsWith(path))
}
