import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** One entry of a kind that the tenant keeps about its members, such as a degree or an ethnicity. */
export interface MemberConfig {
  id: string
  key: number
  value: string
}

/** The tenant's entries of a kind, for somebody who isn't signed in yet. */
export const getMemberConfigsUnAuth = (params: { key: number; organizationId: string }): Promise<MemberConfig[]> =>
  http.get(servicePath('human/member-config/open'), { params })
