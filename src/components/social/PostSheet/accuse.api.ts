/*
 * Posts a report unchanged to the mix-biz/accuse path that servicePath builds, and returns the
 * pending request.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export const postReport = (report: {
  businessId: string
  businessType: string | number
  /** Which reason, 1 to 4. */
  type: string
  accuseNote: string
}): Promise<unknown> => http.post(servicePath('mix-biz/accuse'), report)
