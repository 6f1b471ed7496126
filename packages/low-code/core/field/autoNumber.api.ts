import { idPath } from '@/common/api/paths'
import { isFailed } from '../request/failures'
import { askReply } from '../request/paas.api'

/** The number that the next record of a data object gets: application, object and field. */
export async function requestAutoNumber(path: string[], outerPageId: string): Promise<unknown> {
  if (path.length !== 3) return undefined
  const url = `saas/auto-number/${idPath(...path)}`
  const reply = await askReply({ url, outerPageId, noPopupMessage: true })
  return isFailed(reply) ? undefined : reply.data
}
