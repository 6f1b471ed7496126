/*
 * Posts the report to the path servicePath builds; the answer is dropped, and a failure rejects to
 * the caller.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { TipoffRequest } from '@/contracts/tipoff'

export async function componentsSubmitTipoffUrl(report: TipoffRequest): Promise<void> {
  await http.post(servicePath('operation-center/accuse-record'), report)
}
