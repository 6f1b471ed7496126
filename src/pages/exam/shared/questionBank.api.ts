/*
 * Holds the requests for practising from a question bank: depots, practices, their directories and
 * records, the wrong questions, and simulated exams. Each call builds its path below `exam/`,
 * hands it to the shared `http` client and returns the promise, so failures reach the caller. The
 * types only state what is expected of an answer; nothing here checks it, and no state is kept
 * between calls.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { SentQuestion } from '@/components/questions/practise/judge'
import { getExamInfo } from './exam.api'

const exam = (path: string) => servicePath(`exam/${path}`)

export interface QuestionDepot {
  id: string
  name: string
}
interface Paged {
  page: number
  pageSize: number
}

/** A practice or an exam as the lists show it. */
export interface ListItem {
  id: string
  name: string
  /**
   * From here on a list may leave out any field, and counts and times come under two names each,
   * so whoever shows an item has to cope with a missing one.
   */
  status?: number
  joinNumber?: number
  joinNum?: number
  startTime?: number
  ableTime?: number
  endTime?: number
  disableTime?: number
  practiceQuestionNum?: number
  questionNum?: number
}
export interface SimulatedExam extends ListItem {
  allowExamTimes?: number
  examRegist?: { examTimes?: number } | null
}
/**
 * A tree: each node may hold further nodes of the same shape, and one without `children` is a
 * leaf.
 */
export interface DirectoryNode {
  id: string
  name: string
  children?: DirectoryNode[]
  answerNum?: number
  questionAllNum?: number
  answerRightNum?: number
}
export interface PracticeRecord {
  id: string
  submitTime: number
  answerCount?: number
  questionAllNum?: number
  answerRightCount?: number
}

/** The member's way through a practice. */
export interface PracticeInfo {
  id: string
  answerCount: number
  answerRightCount: number
  questionAllNum: number
  lastQuestionId?: string
  /** 1: the bank's questions have changed since. */
  isUpdatedQuestionBank?: number
  gamePaperInstanceId?: string
  paper?: { filePath?: string; restInstanceNum?: number }
}
/**
 * The verdict travels with the answer: `isRight` is filled in by the caller before sending, as 0
 * or 1 and not as a boolean.
 */
export interface PracticeSaveRequest {
  recordId: string
  questionId: string
  questionCopyId: string
  isRight: 0 | 1
  practiceId: string
  answer: string
  gamePaperInstanceId?: string
  /** Id of the paper's last question when this answer ends it, else 0. */
  instanceEnd: string | 0
  uuid: string
}
export type BankQuestion = SentQuestion & {
  questionId?: string
  /** In the book of wrong questions: what the member answered, as it was saved. */ errorAnswer?: string | number
}

export const questionBankApi = {
  // The service may answer null; callers get an empty list instead and can loop over it at once.
  getDepotListApi: (): Promise<QuestionDepot[]> =>
    http.get<QuestionDepot[] | null>(exam('depot/front/mine'), { params: { type: 2 } }).then((depots) => depots ?? []),
  getActivityExamApi: (params: Paged & { subjectId: string; status: string }): Promise<ListPage<SimulatedExam>> =>
    http.get(exam('exam/front/simulated'), { params }),
  getActivityExamIdsApi: getExamInfo,
  getPracticeByBusinessTypeApi: (
    params: Paged & { status: string; businessType: 0 | 2; depotId: string },
  ): Promise<ListPage<ListItem>> => http.get(exam('practice/front/mine'), { params }),
  getPracticeRecordApi: (params: Paged & { depotId: string; practiceId: string }): Promise<ListPage<PracticeRecord>> =>
    http.get(exam('practice/front/records'), { params }),
  getDirectoriesApi: (practiceId: string): Promise<DirectoryNode[]> =>
    http.get(exam(`practice/${idPath(practiceId)}/directories`)),
  // May resolve to null, so a caller has to check before it reads the record's id or counts.
  getPracticeEnterApi: (body: {
    practiceId: string
    depotId: string
    actionType: number | ''
    uuid: string
  }): Promise<PracticeInfo | null> => http.post(exam('practice/enter'), body),
  // Depot, action and id go into the query, the answer itself into the body. What returns may be
  // null or hold only some fields: merge it into the info at hand, as replacing that would lose
  // the rest.
  practiceSaveApi: (
    params: { depotId: string; actionType: number | ''; id: string },
    body: PracticeSaveRequest,
  ): Promise<Partial<PracticeInfo> | null> => http.post(exam('practice/save'), body, { params }),
  getErrorListApi: (params: Paged & { depotId: string }): Promise<ListPage<BankQuestion>> =>
    http.get(exam('practice/front/wrong-questions'), { params }),
  // The question is named in the path, its depot in the query.
  removeErrorQuestion: ({ questionId, depotId }: { questionId: string; depotId: string }): Promise<unknown> =>
    http.delete(exam(`practice/front/wrong-questions/${idPath(questionId)}`), { params: { depotId } }),
}
