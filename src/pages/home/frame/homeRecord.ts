import { root } from '@/common/root'
import { getHomeId } from '@/common/session/session.api'
import { onSessionChange } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { HomeRecord } from './home.types'

/** The member's last home, drawn first at the next start. It goes with the session. */
const LAST_HOME = 'lastHome'
onSessionChange(() => localStorage.removeItem(LAST_HOME))

export function lastHome(): HomeRecord | undefined {
  try {
    const { memberId, record } = JSON.parse(localStorage.getItem(LAST_HOME) ?? '{}') as { memberId?: string; record?: HomeRecord }
    return memberId && memberId === root.global.currentUser?.id ? record : undefined
  } catch (error) {
    console.warn('last home', error)
    return undefined
  }
}

/** Puts what stands around the tabs of a home in place. */
export function takeHome(record: HomeRecord): void {
  const home = useHomeStore()
  home.HOME_SET_SELECT_CONFIG(record)
  if (record.homeBottomNav) home.HOME_SET_BOTTOM_NAV(record.homeBottomNav)
  if (record.homeTopNavs) home.HOME_SET_TOP_NAVS(record.homeTopNavs)
  if (record.homeOrgNavConfig) home.homeOrgNavConfig = record.homeOrgNavConfig
  if (record.enableDetailBrowse) home.HOME_SET_DETAIL_BROWSE(record.enableDetailBrowse)
}

export async function fetchHome(id: string): Promise<HomeRecord> {
  const record = (await getHomeId({ id })) as HomeRecord
  const memberId = root.global.currentUser?.id
  if (memberId) localStorage.setItem(LAST_HOME, JSON.stringify({ memberId, record }))
  return record
}
