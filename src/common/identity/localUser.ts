import { edition } from '@/common/settings/site'
import { readStored } from '@/common/stored'
import type { FirstData, LearnPlatform, LocalUserInfo } from './session.types'

/** The record of the last sign-in; some ways in leave none. */
export const getLocalUserInfo = (): LocalUserInfo | undefined => readStored('cache_login_key', undefined)

/** What the first request answered at the last start. */
export const cachedFirstData = (): FirstData | undefined => readStored('localStorage_cache_user_data', undefined)

/** The tenant: the edition's own, or the one that the member chose on the sign-in pages. */
export function getLearnPlatform(): LearnPlatform {
  const isChosen = Boolean(window._isOpenChangeSite_) || edition('iosStore', false)
  const chosen = {
    companyId: localStorage.getItem('app_organization_id') ?? '',
    companyName: localStorage.getItem('company_name') ?? '',
  }
  const own = { companyId: window.companyId ?? '', companyName: window.companyName ?? '' }
  const [first, second] = isChosen ? [chosen, own] : [own, chosen]
  return { companyId: first.companyId || second.companyId, companyName: first.companyName || second.companyName }
}
