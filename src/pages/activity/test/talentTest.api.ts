import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

export interface TestOption {
  id: string
  /** Stands for the option in an answer. */
  name: number | string
  value: string
  /** Hundredths. */
  score?: number
}
export interface TestQuestion {
  id: string
  content: string
  questionAttrs: TestOption[]
  /** Id of the chosen option. */
  choose?: string
}
/** An ability. `totalScore`: hundredths. */
export interface Dimension {
  id: string
  name?: string
  totalScore?: number
  questions?: TestQuestion[]
}
/** Who rates whom. `evaluation`: how they stand to each other. */
export interface EvaluateInfo {
  id: string
  evaluatedMember?: { fullName?: string }
  member?: { id?: string; fullName?: string }
  evaluation?: number
}
export interface TestPaper {
  id: string
  name?: string
  questionaryDetailRich?: string
  endTime?: number
  score?: number
  dimensions: Dimension[]
  evaluateInfo?: EvaluateInfo
}
interface ServerPaper extends TestPaper {
  researchAnswerRecordMaps?: { researchAnswerRecords: { questionId: string; answer: number | string }[] }[]
}

const path = (way: string) => servicePath(`exam/research-evaluation/front/${way}`)
export const getResearchDetailApi = (params: {
  researchRecordId: string
}): Promise<{ researchQuestionary: ServerPaper }> => http.get(path('record'), { params })
export const getReportExrtaDetailApi = (params: {
  ids: string
  memberId: string
  evaluatorMemberId: string
}): Promise<EvaluateInfo[] | null> => http.get(path('report'), { params })
export const getResearchRecordIdApi = (params: {
  researchId: string
  businessId: string
  evaluatedMemberId: string
  isEdit: 'false'
  clientType: 0
}): Promise<{ researchRecord: EvaluateInfo }> => http.get(path('record-id'), { params })
export const getResearchQuesDetailApi = (params: {
  researchQuestionaryId: string
  businessId: string
  evaluatedMemberId: string
}): Promise<{ researchQuestionary: TestPaper }> => http.get(path('paper'), { params })
/** `from`: the paper that was filled in. Changed after a lost answer and sent again, it counts as it was sent last. */
export const submitResearchQuesApi = (
  body: {
    researchAnswerRecords: string
    researchQuestionaryId: string
    businessId: string
    evaluatedMemberId: string
  },
  from: object,
): Promise<void> => sendOnce(path('submit'), body, undefined, from)
export const cacheAnswerRecordApi = (body: { answerRecords: string; id: string; memberId: string }): Promise<void> =>
  http.post(path('cache'), body)
/** The paper as it was left, as text; nothing before the first choice. */
export const getCacheRecord = (params: { id: string; memberId: string }): Promise<string | TestPaper | null> =>
  http.get(path('cache'), { params })
