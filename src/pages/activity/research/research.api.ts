import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

export interface ResearchOption {
  id: string
  /** Stands for the option in an answer; a position, as text. */
  name: string
  value: string
  /** 11: opens a remark. */
  type?: number
  score?: number
  selectPercent?: number
  /** 0 goes on, 1 ends the paper, 2 jumps. */
  skipRule?: number
  nextQuestionId?: string
}
export interface MatrixRow {
  id: string
  /** In an answer that is looked at: what its record names the row by. */
  questionId?: string
  content: string
  questionAttrs: ResearchOption[]
  choose?: string
}
export interface ServerQuestion {
  id: string
  /** 1 single choice, 2 multiple choice, 5 text, 9 matrix. */
  type: number
  content: string
  required?: number
  dimensionId: string
  minChoice?: number
  maxChoice?: number
  questionAttrs?: ResearchOption[]
  subs?: MatrixRow[]
  /** `skipMode`: 1 by the chosen option, 2 by the question. */
  dimensionQuestion?: { skipMode?: number; skipRule?: number; nextQuestionId?: string }
}
export interface ServerRecord {
  questionId: string
  answer?: string
  remark?: string
  createTime?: number
}
export interface ResearchQuestionary {
  id: string
  name?: string
  /** Its kind: 2 to 4 rate, above 2 with averages. */
  type: number
  /** 1 one list, 2 one dimension a page. */
  answerPaperRule?: number
  startTime?: number
  endTime?: number
  permitViewCount?: number | boolean
  dimensions: {
    id: string
    name?: string
    description?: string
    avgScorePercent?: number | null
    questions: ServerQuestion[]
  }[]
  /** There when an answer is looked at. */
  researchAnswerRecordMaps?: { researchAnswerRecords: ServerRecord[] }[]
}

/** "detail" to answer, "answer" to look at one's answer; the others the same for the questionnaires of classes. */
export type PageType = 'detail' | 'answer' | 'tranDetail' | 'tranView'
export const isTran = (type: PageType): boolean => type.startsWith('tran')

const ADDRESSES = {
  'res.researchDetail': 'exam/research-activity/front/detail',
  'res.detail': 'exam/research-record/front/detail',
  'res.submit': 'exam/research-record/front/submit',
  'res.batchSubmit': 'exam/research-record/front/batch-submit',
  'tran.researchDetail': 'training/research/front/detail',
  'tran.researchView': 'training/research/front/view',
  'tran.researchSubmit': 'training/research/front/submit',
}
const at = (key: keyof typeof ADDRESSES) => servicePath(ADDRESSES[key])
/** Without an owner links carry "0". */
export const ownerOf = (businessId?: string): string | undefined =>
  businessId && businessId !== '0' && businessId !== 'undefined' ? businessId : undefined

export function getResearchListAction(
  type: PageType,
  id: string,
  businessId?: string,
): Promise<{ researchQuestionary: ResearchQuestionary }> {
  switch (type) {
    case 'detail':
      return http.get(at('res.researchDetail'), {
        params: { researchQuestionaryId: id, businessId: ownerOf(businessId) },
      })
    case 'answer':
      return http.get(at('res.detail'), { params: { researchRecordId: id } })
    case 'tranDetail':
      return http.get(at('tran.researchDetail'), { params: { researchQuestionaryId: id, classId: businessId } })
    case 'tranView':
      return http.get(at('tran.researchView'), { params: { researchRecordId: id, classId: businessId } })
  }
}
export interface AnswerRecord {
  questionId: string
  answer: string
  remark?: string
  score?: number
  type?: number
  parentId?: string
  researchRecordId?: string
}
/** `from`: the paper that was filled in. Changed after a lost answer and sent again, it counts as it was sent last. */
export function submitDataResearchAction(
  {
    type,
    id,
    businessId,
    records,
    isBatch,
  }: {
    type: PageType
    id: string
    businessId?: string
    records: AnswerRecord[]
    isBatch?: boolean
  },
  from: object,
): Promise<{ researchRecordId: string }[]> {
  const owner = isTran(type) ? { classId: businessId } : { businessId: ownerOf(businessId) }
  return sendOnce(
    at(isBatch ? 'res.batchSubmit' : isTran(type) ? 'tran.researchSubmit' : 'res.submit'),
    { researchQuestionaryId: id, ...owner, researchAnswerRecords: JSON.stringify(records) },
    undefined,
    from,
  )
}

export interface Lecturer {
  id: string
  lecturerName: string
  researchRecordId?: string
}
/** Whether the member may take it, and what became of it. */
export interface ResearchAccess {
  startTime?: number
  endTime?: number
  /** Answered already. */
  researchRecordId?: string
  /** One questionnaire for each of these lecturers. */
  lecturers?: Lecturer[]
}
export const getAccess = (id: string, businessId?: string): Promise<ResearchAccess> =>
  http.get(servicePath('exam/research-activity/front/access'), { params: { id, businessId: ownerOf(businessId) } })

export interface ResearchListItem {
  id: string
  name: string
  status: number
  startTime?: number
  endTime?: number
  joinNumber?: number
}
export const getResearchDataListAction = async (params: {
  size: number
  pageNum: number
  status: number
}): Promise<ResearchListItem[]> =>
  // Nothing, where there are none.
  (await http.get<ResearchListItem[] | null>(servicePath('exam/research-activity/front/list'), { params })) ?? []
export interface AssessListItem {
  businessId: string
  ownerId: string
  businessName: string
  required?: number
  activityStatus?: number
  activityType?: number
  attributionActivitiesName?: string
  startTime?: number
  endTime?: number
  classStudentActivityProgress?: { finishStatus?: number }
  classInfo?: { status?: number; startTime?: number }
}
export const getAssessDataListAction = async (params: {
  classId: string
  memberId: string
}): Promise<AssessListItem[]> =>
  (await http.get<AssessListItem[] | null>(servicePath('training/research/front/assess-list'), { params })) ?? []
