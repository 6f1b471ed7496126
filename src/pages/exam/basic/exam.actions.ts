import type { Actions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'

export { getExamInfo } from '../shared/exam.api'
export { sendWaitingHandIns } from '../shared/handIns'

/** The exam's own page knows what the member may do: sign up, begin, go on, look back. */
export const before_exam: Actions['before_exam'] = ({ id, homeConfigId, notAddHistoryRecord: replace }) =>
  openPage({ path: `/activity/basic/exam/${encodeURIComponent(id)}`, query: { branchId: homeConfigId } }, { replace })
