import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { root } from '@/common/root'
import type { CommunityExpert } from '@/components/social/AskExpertList/experts.api'

/** True: the member needn't prove who they are, whatever the path says. */
export const getIdentityNeedCheck = (): Promise<unknown> => http.get(sysAPI().identityNeedCheck)
/** Costs points. */
export const postSubscribeSubmit = (expertId: string): Promise<unknown> =>
  sendOnce(servicePath('mix-biz/subscription'), { expertId, clientVersion: 'app' })

export interface SubscribedExpertRecord extends CommunityExpert {
  recentlyPublishTime?: number
  /** 2: no expert any more. */
  activeStatus?: number
}
export const getMySubscribe = (params: {
  page: number
  pageSize: number
}): Promise<ListPage<SubscribedExpertRecord> | null> => http.get(servicePath('mix-biz/subscription/mine'), { params })
/** Whether the expert stands among the member's subscriptions. */
export async function hasSubscribed(expertId: string): Promise<boolean> {
  const pageSize = 10
  for (let page = 1; ; page++) {
    const { items = [], recordCount = 0 } = (await getMySubscribe({ page, pageSize })) ?? {}
    if (items.some(({ id }) => id === expertId)) return true
    if (page * pageSize >= recordCount) return false
  }
}

export interface SubscribeSummary {
  /** Rich text. */
  content?: string
  attachId?: string
  attachName?: string
}
/** What the company says about subscriptions. */
export const getSubscribeSummary = (): Promise<SubscribeSummary | null> =>
  http.get(servicePath('mix-biz/subscription/summary'), {
    params: { type: 2, rootOrgId: root.global.currentUser?.rootOrganization?.id },
  })
