import type { RouteLocationNormalized } from 'vue-router'
import { dispatch } from '@/common/dispatch'
import { useHomeStore } from '@/common/stores/home/home.store'

type Target = Pick<RouteLocationNormalized, 'fullPath' | 'meta'>

/** Which pages a guest may open in this tenant. */
export function guestMayBrowse({ fullPath, meta: { guests } }: Target): boolean {
  const { enableListPage, enableDetailBrowse, isHomeOpen } = useHomeStore()
  if (guests === 'home') return isHomeOpen === true
  if (guests === 'course' || guests === 'subject' || guests === 'train') return Boolean(enableDetailBrowse[guests])
  // Tenants name their open pages by parts of the address. Into the query anybody can write such a name.
  const path = fullPath.split('?')[0]!
  return (
    enableListPage.some((page) => (page.includes('?') ? fullPath : path).includes(page)) ||
    (guests === 'page' && (isHomeOpen === true || enableListPage.length > 0))
  )
}

/** The same for a guest whose first page it is: what the tenant opens is asked for before they are sent to sign in. */
export async function whenGuestMayBrowse(to: Target): Promise<boolean> {
  if (guestMayBrowse(to)) return true
  if (!to.meta.guests || useHomeStore().isHomeOpen !== undefined) return false
  await dispatch('loadGuestRules').catch((failure: unknown) => console.warn('rules for guests', failure))
  return guestMayBrowse(to)
}
