import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { AnswerAnalysis } from '@/components/questions/practise/practise.types'

const practice = (path: string) => servicePath(`exam/post-practice/front/${path}`)

export interface PostOption {
  id: string
  name: number | string
  value: string
  /** "1" for a right one, enciphered. */
  isRightAes: string
}
export interface PostQuestion {
  id: string
  /** The question that this one is a copy of. */
  questionId: string
  /** 1 one right answer, 2 several, 3 true or false. */
  type: number
  content: string
  parsing?: string
  answerAnalysis?: AnswerAnalysis
  questionAttrCopies: PostOption[]
}
/** One attempt at a practice. */
export interface PostPracticeRecord {
  id: string
  practiceId: string
  practiceName: string
  /** Seconds: for each question of the challenge, else for the whole paper. */
  questionTime: number
  /** Seconds that are left of it. */
  cacheTime?: number | null
  paper: { questionNum: number; questionCopies: PostQuestion[] }
}
export interface AnswerEntry {
  questionCopyId: string
  originalQuestionId: string
  answer: string
  isRight: 0 | 1
  /** 1: belongs into the book of wrong questions. */
  errorRule: 0 | 1
}
/** Nothing in `jf` or `jy`: the practice gives none; in `num`: as many attempts as the member likes. */
export interface PostRule {
  jf: number | null
  jfM?: number | null
  jy: number | null
  jyM?: number | null
  num: number | null
  residueNum?: number
}
export interface PostSubmitResult {
  /** Milliseconds that the member took. */
  time: number
  practiceEndTime: number
  rule: PostRule
  /** Won before in the same period. */
  ruleRecord?: { periodIntegral?: number; periodExperience?: number } | null
}
export interface PostPracticeItem {
  id: string
  name: string
  /** 3 goes on, 5 is over, anything else: not yet. */
  status: number
  ableTime?: number
  disableTime?: number
}
export interface PostErrorEntry {
  id: string
  name: string
  /** As the service counts the practices. */
  type: number
  errorCount: number
}

/** `type` is the service's own here and below. The attempt that is open comes again. */
export const getExamPaperApi = (params: { practiceId: string; type: number }): Promise<PostPracticeRecord> =>
  http.get(practice('paper'), { params })
export const getErrorEnterApi = (params: { practiceId: string }): Promise<PostPracticeRecord> =>
  http.get(practice('wrong-paper'), { params })
/** Answered right: out of the book. */
export const getErrorSubmitApi = (request: {
  practiceId: string
  questionCopyId: string
  originalQuestionId: string
}): Promise<void> => http.post(practice('wrong-answered'), request)
/** Once for each attempt, however often it comes. */
export const getSubmitPaperApi = (request: {
  answerRecords: string
  recordId: string
  practiceId: string
  type: number
}): Promise<PostSubmitResult> => http.post(practice('submit'), request)
/** Seconds. */
export const getRemainTime = (recordId: string): Promise<number> =>
  http.get(practice('remain-time'), { params: { recordId } })
/** What the service hands in for a member who never comes back. */
export const setCacheAnswer = (request: { recordId: string; answerRecords: string }): Promise<void> =>
  http.post(practice('cache'), request)

export const getPostPractices = (params: {
  page: number
  pageSize: number
  type: number
  status?: number
}): Promise<ListPage<PostPracticeItem>> => http.get(practice('list'), { params })
export const getPostErrorListApi = (params: { page: number; pageSize: number }): Promise<PostErrorEntry[] | null> =>
  http.get(practice('wrong-list'), { params })
