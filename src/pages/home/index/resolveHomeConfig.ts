import { cachedFirstData } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { HomeConfig } from '@/contracts/home'
import { getBranch, getHomeConfig, getUserDefaultHomeApi } from './homeSections.api'

/** The home to show: one that a link names, the member's own, or the company's. */
export async function resolveHomeConfig(homeConfigId?: string): Promise<HomeConfig> {
  if (homeConfigId) return getBranch({ id: homeConfigId })
  const query: { companyId?: string; orgId?: string } = { companyId: cachedFirstData()?.currentUser?.rootOrganization?.id }
  if (!useLoginStore().isLogin) return getHomeConfig(query)
  try {
    query.orgId = (await getUserDefaultHomeApi())?.organizationId ?? ''
    return await getHomeConfig(query)
  } catch {
    // Without the member's own home the company's will do; a second failure is told.
    return getHomeConfig(query)
  }
}
