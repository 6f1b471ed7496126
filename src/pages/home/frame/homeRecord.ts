import { t } from '@/common/i18n/i18n'
import { getHomeId } from '@/common/session/session.api'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keptHome } from '@/common/stores/home/keptHome'
import { rememberGuestRules } from '../guests/rememberGuestRules'
import type { HomeRecord } from './home.types'

export const fetchHome = (id: string): Promise<HomeRecord> => getHomeId({ id })

/** Puts what stands around the tabs of a home in place. */
export function takeHome(record: HomeRecord): void {
  const home = useHomeStore()
  home.HOME_SET_SELECT_CONFIG(record)
  home.HOME_SET_HOME_HEAD_NAME(record.name || t('mrl.101945'))
  home.HOME_SET_BOTTOM_NAV(record.homeBottomNav ?? [])
  if (record.homeTopNavs) home.HOME_SET_TOP_NAVS(record.homeTopNavs)
  home.homeOrgNavConfig = record.homeOrgNavConfig ?? {}
  // A branch's home has its own configuration of what guests may open, and its footer tells the pages.
  if (record.type) return
  home.HOME_SET_DETAIL_BROWSE(record.enableDetailBrowse ?? {})
  home.HOME_SET_BOTTOM_ENABLE_LIST(record.enableListPage ?? [])
  rememberGuestRules()
}

/** Until the server answers, the member's last home stands there. */
export function takeLastHome(): void {
  const last = useHomeStore().homeSelectConfigId ? undefined : keptHome<HomeRecord>('frame')
  if (last) takeHome(last)
}
