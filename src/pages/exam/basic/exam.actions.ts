import type { Actions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { isRefused } from '@/common/request/failure'
import type { ExamAttempt } from '@/contracts/exam'
import { getExamAttempts, getExamBasicAction } from '../shared/exam.api'
import { hidesScore, isHeldBack, isRunning, isUnmarked } from '../shared/paper/counts'

export { getExamInfo } from '../shared/exam.api'
export { sendWaitingHandIns } from '../shared/handIns'

/** The exam's own page knows what the member may do: sign up, begin, go on, look back. */
export const before_exam: Actions['before_exam'] = ({ id, homeConfigId, notAddHistoryRecord: replace }) =>
  openPage({ path: `/activity/basic/exam/${encodeURIComponent(id)}`, query: { branchId: homeConfigId } }, { replace })

export const getShownAttempts: Actions['getShownAttempts'] = async (examId, isSimulated) => {
  const [attempts, exam] = await Promise.all([
    getExamAttempts(examId, isSimulated),
    // An exam that is gone has nothing to keep back any more.
    getExamBasicAction(examId).catch((failure: unknown) => {
      if (!isRefused(failure)) throw failure
    }),
  ])
  const show = (attempt: ExamAttempt) => ({
    ...attempt,
    score: exam && (hidesScore(exam) || isUnmarked(exam, attempt)) ? undefined : attempt.score,
    status: exam && isHeldBack(exam) ? undefined : attempt.status,
  })
  return { attempts: attempts.map(show), isRunning: isRunning(exam?.examRecord) }
}
