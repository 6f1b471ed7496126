/*
 * Posts the report to a path written without servicePath; resolves with nothing once the request
 * has succeeded.
 */
import { http } from '@/common/request/http'
import type { TipoffRequest } from '@/contracts/tipoff'

export async function componentsSubmitTipoffUrl(report: TipoffRequest): Promise<void> {
  await http.post('operation-center/accuse-record', report)
}
