/*
 * Holds the requests of a practice and the shapes they carry. A practice is entered with a fresh
 * paper or resumed from a saved record, then either handed in or saved on leaving. Both ways of
 * sending share one request shape, with the answers packed into a string.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { SentQuestion } from '@/components/questions/practise/judge'
import type { AnswerAnalysis } from '@/components/questions/practise/practise.types'

const practice = (path: string) => servicePath(`exam/practice/${path}`)
export type From = 'list' | 'wrong'
export interface PracticeQuestion extends SentQuestion {
  originalQuestionId: string
  answerAnalysis?: AnswerAnalysis
}
export interface PracticePaper {
  id: string
  practiceId: string
  practiceName: string
  memberId: string
  paper: { questions: PracticeQuestion[]; questionNum: number }
}
export interface AnswerEntry {
  originalQuestionId: string
  questionCopyId: string
  answer: string
  /**
   * `true` is allowed beside 1 because entries with marks for other clients carry the boolean
   * itself.
   */
  isRight: 0 | 1 | true
  /** 1: kept in the book of wrong questions by the member. */
  errorRule: 0 | 1
}
/** A practice that was left half-way. */
export interface PracticeResumeRecord {
  practiceRecord?: Pick<PracticePaper, 'paper'>
  practiceRecordId?: string
  practiceName?: string
  practiceAnswerRecordList?: AnswerEntry[]
  /** Seconds. */
  time?: number | string
  /** From 1. */
  currentIndex?: number
}
export interface PracticeSubmitRequest {
  practiceRecordId: string
  practiceId: string
  answerRecords: string
  time: number | ''
}

export const getPracticeWrongList = (params: {
  page: number
  pageSize: number
}): Promise<ListPage<{ id: string; name: string; errorCount?: number }>> =>
  http.get(practice('front/wrong'), { params })
/**
 * Null means that nothing was saved; `usePracticePaper` then asks for a fresh paper with
 * `getPracticeEnter`.
 */
export const getPracticeDetail = (practiceId: string): Promise<PracticeResumeRecord | null> =>
  http.get(practice(`${idPath(practiceId)}/saved`))
/**
 * `from` goes along as a query parameter, so the same practice can be asked for from the list or
 * from the wrong questions.
 */
export const getPracticeEnter = (practiceId: string, from: From): Promise<PracticePaper> =>
  http.get(practice(`${idPath(practiceId)}/paper`), { params: { from } })
export const practiceSubmit = (request: PracticeSubmitRequest & { from: From }): Promise<unknown> =>
  http.post(practice('submit'), request)
/**
 * Sends the position and the three counts besides the answers, which handing in does not.
 */
export const saveOnExitSubmit = (
  request: PracticeSubmitRequest & {
    /** From 1. */
    currentIndex: number
    correctNum: number
    wrongNum: number
    unAnswerNum: number
  },
): Promise<{ success?: boolean }> => http.post(practice('save-on-exit'), request)
