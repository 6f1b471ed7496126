import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import type { HttpFailure } from '@/common/request/http.types'
import type { PraiseRequest, SaidRecord } from '@/contracts/comments'

/** One for all rows: a second tap before the answer would count twice. */
let isOut = false

/** Praises a comment or reply, or takes the praise back. The row shows it at once, and as it was when the server refuses. */
export async function togglePraise(
  row: SaidRecord,
  praise: Omit<PraiseRequest, 'toMemberId' | 'objectId'>,
): Promise<void> {
  if (isOut) return
  isOut = true
  const { praiseId = '', praiseCount = 0 } = row
  row.praiseCount = Math.max(0, praiseCount + (praiseId ? -1 : 1))
  row.praiseId = praiseId ? '' : 'sent'
  try {
    if (praiseId) await dispatch('componentsCancelPraise', praiseId)
    else
      row.praiseId = (
        await dispatch('componentsCanPraise', { ...praise, toMemberId: row.memberId, objectId: row.id })
      ).id
  } catch (failure) {
    Object.assign(row, { praiseId, praiseCount })
    console.warn('请求失败！原因如下:', (failure as Partial<HttpFailure>).body?.message ?? failure)
    showFailure(failure)
  } finally {
    isOut = false
  }
}
