import { idPath, servicePath } from '@/common/api/paths'
import { dispatch } from '@/common/dispatch'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type {
  CoachAnswerRecord,
  CoachMapNode,
  CoachPracticeRecord,
  CoachProject,
  CoachProjectInfo,
  CoachQuestion,
  CoachRankReply,
  CoachReport,
} from './coach.types'

const exam = (path: string) => servicePath(`exam/${path}`)
const list = async <T>(path: string, params?: object): Promise<T[]> =>
  (await http.get<T[] | null>(exam(path), { params })) ?? []
/** As the service reads what members send. */
const FORM = { encode: true, useErrorCapture: true }

export interface ProjectQuery {
  page: number
  pageSize: number
  /** "" all, "1" in progress, "2" ended. */
  status: string
  /** "" none; 1 and 0 are the two directions. */
  endTimeOrder: '' | 0 | 1
}
const projects =
  (path: string) =>
  (params: ProjectQuery): Promise<ListPage<CoachProject>> =>
    http.get(exam(`coach-project-front/${path}`), { params })
export const getCoachList = projects('all-project-list')
export const getMyCoachList = projects('my-project-list')
export const getCoachRecommend = () => list<CoachProject>('coach-project-recommend/front-list')

export const getCoachInfo = (params: { projectId: string }): Promise<CoachProjectInfo> =>
  http.get(exam(`coach-project-front/project-member-statistics/${idPath(params.projectId)}`), { params })
/** The course's own guide asks for the same, and for the words to a part of it. */
export const getCoachMapList = (projectId: string): Promise<CoachMapNode[]> => dispatch('getCoachMapList', projectId)
export const getCoachProjectGuidance = (nodeId: string) => dispatch('getCoachProjectGuidance', nodeId)
/** `retry`: a finished report is written anew. */
export const getIntelligentReport = (body: { projectId: string; retry?: 1 }): Promise<CoachReport> =>
  http.put(exam(`coach/textbook/intelligent-report/${idPath(body.projectId)}`), body, { encode: true })
export const getCoachRank = (params: {
  memberId: string
  projectId: string
  companyId: string
  limit: number
}): Promise<CoachRankReply> => http.get(servicePath('aggregation/rank/coach-member-answer-right/total'), { params })

export interface RecordQuery {
  projectId: string
  type: string
  /** None: a new pass begins. */
  recordId?: string
  questionNumber?: string
  knowledgeMapId?: string
}
export const getRecordInfo = (params: RecordQuery): Promise<CoachPracticeRecord> =>
  http.get(exam('coach-practice/get-record-id/v2'), { params, useErrorCapture: false })
export const getExamQuestion = (params: {
  recordId: string
  isOld: 1
  questionSequences: string
  bankCopyId?: string
  projectId: string
}) => list<CoachQuestion>('coach-practice/enter/v2', params)

export interface SentAnswer {
  projectId: string
  /** Of several choices: their keys, joined by commas. */
  answer: string
  isRight: number
}
export const submitPractise = (answer: SentAnswer & { recordId: string; questionId: string }): Promise<unknown> =>
  http.post(exam('coach-practice/submit/v2'), answer, FORM)
/** What is still open is handed in as it stands. */
export const coachPracticeBatch = (body: { projectId: string }): Promise<unknown> =>
  http.post(exam('coach-practice/submit/batch'), body, { encode: true })
export const coachQuestionFeedback = (body: { projectId: string; questionId: string }): Promise<unknown> =>
  http.post(exam('coach-question/feedback'), body, { encode: true })

export type GetJudgement = (params: { questionId: string; projectId: string }) => Promise<CoachAnswerRecord>
export const getPracticeAnswer: GetJudgement = (params) =>
  http.get(exam('coach-practice/get-answer-record'), { params })

/** The questions that the member got wrong, with the answers given; `getWrongEnter`: the same to be answered once more. */
export const getWrong = (params: { projectId: string }) => list<CoachQuestion>('wrong-question/list', params)
export const getWrongEnter = (params: { projectId: string }) => list<CoachQuestion>('wrong-question/enter', params)
/** `id`: the question's. */
export const submitWrong = (answer: SentAnswer & { id: string }): Promise<unknown> =>
  http.post(exam(`wrong-question/submit/${idPath(answer.id)}`), answer, FORM)
export const coachWrongRecord: GetJudgement = (params) => http.get(exam('wrong-question/get-answer-record'), { params })

// The service offers these, too; no page asks for them yet.

export const getExamRecord = (recordId: string): Promise<unknown> =>
  http.get(exam(`coach-practice/record-info/${idPath(recordId)}`))
