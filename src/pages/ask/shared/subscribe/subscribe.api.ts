import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { root } from '@/common/root'

/** True: the member needn't prove who they are, whatever the path says. */
export const getIdentityNeedCheck = (): Promise<unknown> => http.get(sysAPI().identityNeedCheck)
/** Costs points. */
export const postSubscribeSubmit = (expertId: string): Promise<unknown> =>
  sendOnce(servicePath('mix-biz/subscription'), { expertId, clientVersion: 'app' })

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
