import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** The live service of a company; 3 is the one that runs in the page. `createLiveMode`: the kind of live that everybody makes, 0 where members choose. */
export const getSupplier = (organizationId: string): Promise<{ supplier: number; createLiveMode?: number }> =>
  http.get(servicePath('mix-biz/own-live/supplier'), { params: { organizationId } })
export const getApproval = (organizationId: string): Promise<{ approvalStatus: number }> =>
  http.get(servicePath('mix-biz/own-live/approval'), { params: { organizationId } })
