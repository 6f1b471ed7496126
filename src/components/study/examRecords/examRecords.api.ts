import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** One of the member's attempts at an exam. */
export interface ExamAttempt {
  id: string
  /** Hundredths; missing until it is marked, and where scores aren't shown. */
  score?: number | null
  status?: number
  /** Milliseconds. */
  submitTime?: number
}

/** Oldest first. Where there are none the service may answer nothing. */
export const getExamAttempts = async (examId: string, isSimulated: boolean): Promise<ExamAttempt[]> =>
  (await http.get<ExamAttempt[] | null>(servicePath('exam/exam-record/front/mine'), {
    params: { examId, simulated: isSimulated ? 1 : undefined },
  })) ?? []
