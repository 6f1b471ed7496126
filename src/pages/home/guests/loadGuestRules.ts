import { useHomeStore } from '@/common/stores/home/home.store'
import type { GuestRules } from '@/common/stores/home/keptGuestRules'
import { detailBrowse } from '../business/detailBrowse'
import { getBusinessHomeConfig, type BusinessHomeConfig } from '../business/business.api'
import { guestPages } from '../frame/footer'
import type { HomeRecord } from '../frame/home.types'
import { fetchHome } from '../frame/homeRecord'
import { resolveHomeConfig } from '../index/resolveHomeConfig'
import { rememberGuestRules } from './rememberGuestRules'

/** An organisation's home brings its rules with it; a branch's has them in its configuration and its footer. */
function guestRulesOf(
  { homeBottomNav = [], enableListPage = [], enableDetailBrowse = {} }: HomeRecord,
  branch?: BusinessHomeConfig,
): GuestRules {
  const { enabled, leadTo } = guestPages(homeBottomNav, false)
  return branch
    ? {
        isHomeOpen: leadTo !== '/login',
        enableListPage: enabled,
        enableDetailBrowse: detailBrowse(branch.appEnableDetailBrowse),
      }
    : {
        isHomeOpen: homeBottomNav.some(({ url, access }) => url === '/home' && access),
        enableListPage,
        enableDetailBrowse,
      }
}

async function ask(): Promise<void> {
  const { id, type } = await resolveHomeConfig()
  const [record, branch] = await Promise.all([fetchHome(id), type ? getBusinessHomeConfig(id) : undefined])
  Object.assign(useHomeStore(), guestRulesOf(record, branch))
  rememberGuestRules()
}

/** A guest doesn't wait longer for the sign-in page; the answer that still comes counts from then on. */
const PATIENCE = 1500
let asking: Promise<void> | undefined

/** Learns from the company's home what guests may open, before any home has been opened. */
export async function loadGuestRules(): Promise<void> {
  asking ??= ask()
    .catch((failure: unknown) => console.warn('rules for guests', failure))
    .finally(() => (asking = undefined))
  await Promise.race([asking, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
}
