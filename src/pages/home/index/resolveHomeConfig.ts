import { currentPage, openPage } from '@/common/navigation/navigation'
import { cachedFirstData } from '@/common/session/session'
import { keepHome, keptHome } from '@/common/stores/home/keptHome'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { HomeConfig } from '@/contracts/home'
import { getBranch, getHomeConfig, getUserDefaultHomeApi } from './homeSections.api'

async function askOwnHome(): Promise<HomeConfig> {
  const query: { companyId?: string; orgId?: string } = {
    companyId: cachedFirstData()?.currentUser?.rootOrganization?.id,
  }
  if (!useLoginStore().isLogin) return getHomeConfig(query)
  try {
    query.orgId = (await getUserDefaultHomeApi())?.organizationId ?? ''
    return await getHomeConfig(query)
  } catch {
    // Without the member's own home the company's will do; a second failure is told.
    return getHomeConfig(query)
  }
}

/** As it was last told. */
export const lastOwnHome = (): HomeConfig | undefined => keptHome('own')

/** The home to show: one that a link names, the member's own, or the company's. */
export async function resolveHomeConfig(homeConfigId?: string): Promise<HomeConfig> {
  if (homeConfigId) return getBranch({ id: homeConfigId })
  const own = await askOwnHome()
  keepHome('own', { id: own.id, type: own.type })
  return own
}

/** A branch's home opens as the member's own before anybody has said that it still is. When it isn't, it leads on. */
export async function followOwnHome(id: string): Promise<void> {
  const own = await resolveHomeConfig()
  const { name, query } = currentPage()
  if (own.id !== id && name === 'business-home' && query.id === id) await openPage('/home', { replace: true })
}
