/*
 * Turns the exam service's endpoints into typed functions, from reading an exam and signing up to
 * answering, handing in and marking. Each builds its address with the helper `exam` and goes out
 * through the shared `http`, which also carries what fails. An attempt begins with the exam's id;
 * what follows about its paper, answers and hand-in names the record's id, mostly beside the
 * exam's. Nothing is stored here, so the order of calls and any repeating are up to the callers.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http, type RequestOptions } from '@/common/request/http'
import { SILENCE } from '@/common/request/silent'
import type { ExamAttempt, ExamInfo, ExamRegistration } from '@/contracts/exam'
import type { ExamWithPaper, ServerAnswer } from './exam.types'

/**
 * The prefix names the service and the path follows it: 'exam/front/mine' reaches `servicePath` as
 * 'exam/exam/front/mine', so the doubled word is meant to be there.
 */
const exam = (path: string) => servicePath(`exam/${path}`)
/**
 * The options are spread first, so a caller can set a timeout, as the hand-in does, but `params`
 * from outside would be replaced by the branch.
 */
export const getExamBasicAction = (examId: string, branchId?: string, options?: RequestOptions): Promise<ExamInfo> =>
  http.get(exam(`exam/front/${idPath(examId)}`), { ...options, params: { branchId } })
/**
 * One request for several exams: ['a', 'b'] is asked for as 'a,b'. An empty list still sends a
 * request, with an empty text.
 */
export const getExamInfo = (ids: string[]): Promise<ExamRegistration[]> =>
  http.get(exam('exam/front/states'), { params: { examIds: ids.join() } })
/** Oldest first. Where there are none the service may answer nothing. */
export const getExamAttempts = async (examId: string, isSimulated = false): Promise<ExamAttempt[]> =>
  (await http.get<ExamAttempt[] | null>(exam('exam-record/front/mine'), {
    params: { examId, simulated: isSimulated ? 1 : undefined },
    timeout: SILENCE,
  })) ?? []

export interface RankEntry {
  memberId: string
  name: string
  organizationName?: string
  headPortraitPath?: string
  /** Hundredths. */
  score?: number
  seconds?: number
  rank: number
}
export interface ExamRank {
  status: string
  /** The member's own place; 0: none yet. */
  ranking: number
  rankType?: number
  data?: RankEntry[] | null
}
/**
 * Null comes through as it is, and so may `data` inside the answer; a caller has to allow for
 * both.
 */
export const getExamRankAction = (examId: string): Promise<ExamRank | null> =>
  http.get(exam(`exam/front/${idPath(examId)}/rank`), { params: { simplification: '3' } })

export interface ExamListQuery {
  size: number
  /** From 1. */
  pageNum: number
  status: number
  isBusiness?: boolean
  homeConfigId?: string
}
/**
 * Unlike the attempts, a missing list isn't turned into an empty one here.
 */
export const getExamDataListAction = (params: ExamListQuery): Promise<ExamInfo[] | null> =>
  http.get(exam('exam/front/mine'), { params: { ...params } })

export interface AccessCodes {
  examId: string
  accessSecret: string
  personalCode: string
  needCheckPersonalCode: 0 | 1
}
/**
 * The secret and the personal code travel in the body, with `encrypt` set for this request.
 */
export const checkExamCode = (codes: AccessCodes): Promise<unknown> =>
  http.post(exam('exam/check-code'), codes, { encrypt: true })

export interface SignUpInfo {
  examId: string
  signAuthId?: string
  sex?: number
  phoneNumber?: string
  email?: string
  description?: string
}
export const signUpForExam = (info: SignUpInfo): Promise<{ id: string }> => http.post(exam('sign-up'), info)
/**
 * Takes the id of the sign-up, not that of the exam.
 */
export const cancelSignUp = (signUpId: string): Promise<unknown> => http.delete(exam(`sign-up/${idPath(signUpId)}`))

/** `status` 0 refuses: the time is over; no attempt is left. */
const check =
  (what: string) =>
  (examId: string): Promise<{ status: number }> =>
    http.get(exam(`exam-record/${what}`), { params: { examId } })
/**
 * Gives a function that still wants the exam's id. A refusal arrives as a normal answer, so
 * catching failures doesn't notice it: `status` must be read.
 */
export const checkOverExamTime = check('check-time')
export const checkRepeatExam = check('check-repeat')

/**
 * Its fields are spread into the request beside `examId`; without a picture the body holds the id
 * alone.
 */
export interface FacePicture {
  imageType: number
  image: string
}
/** Begins the attempt, or goes on with the one that is open. */
export const openPaper = (examId: string, picture?: FacePicture): Promise<ExamWithPaper> =>
  http.post(exam('exam-record/paper'), { examId, ...picture })
/**
 * Reads by the record's id and begins nothing, whereas `openPaper` may start an attempt.
 */
export const getAnsweredPaper = (examRecordId: string): Promise<ExamWithPaper> =>
  http.get(exam(`exam-record/${idPath(examRecordId)}/paper`))
/** What the server has of an open attempt; at its beginning it may answer nothing. */
export const getAnswers = async (examRecordId: string): Promise<ServerAnswer[]> =>
  (await http.get<ServerAnswer[] | null>(exam(`exam-record/${idPath(examRecordId)}/answers`))) ?? []

/** Why a paper is handed in. */
export const REASON = {
  timeIsOver: 1,
  byMember: 2,
  /** The time ran out while nobody had the paper open. */
  overdue: 3,
  /** By the company. */
  ordered: 4,
  leftTooOften: 5,
  wrongFace: 6,
} as const
/**
 * The union 1 to 6, taken from the values above: a new entry there widens it by itself. Without
 * `as const` it would be any number.
 */
export type Reason = (typeof REASON)[keyof typeof REASON]
export interface HandIn {
  examRecordId: string
  examId: string
  /**
   * 'Auto' goes with reasons 1 and 3, where the time ended the paper; the others, an ordered end
   * too, are sent as 'Hand'.
   */
  submitType: 'Hand' | 'Auto'
  submitDetailType: Reason
  /**
   * Together with `answeredCount` it makes up the records on the phone: of 5 with 3 answered, 2
   * are left.
   */
  noAnswerCount: number
  answeredCount: number
  /**
   * May be empty, as what was left unanswered isn't sent.
   */
  answers: { questionId: string; answer: string; answerImageList: { path: string }[]; isCheck: boolean }[]
}
/** The clock runs on while the member waits for it; the same again changes nothing. */
const PATIENCE = 20_000
/** 3: questions have changed and must be answered again. */
export const submitAnswers = (handIn: HandIn): Promise<{ status: 1 | 2 | 3; itemIds?: string[] }> =>
  http.post(exam('exam-record/submit'), handIn, { timeout: PATIENCE })

/** As `orderContent` of an attempt. */
export const getPaperOrder = (params: { examId: string; paperInstanceId: string }): Promise<unknown> =>
  http.get(exam('exam-record/paper-order'), { params, timeout: SILENCE })

export const setSwitchScreen = (times: {
  examRecordId: string
  examId: string
  times: number
}): Promise<{ status: number }> => http.post(exam('exam-record/switch-screen'), times)
export const getScreenshot = (params: {
  examId: string
  examRecordId: string
}): Promise<{ captureTimesLimit?: number }> => http.get(exam('exam-record/screenshot'), { params })

export interface ExamNetstatEvent {
  examId: string
  examRecordId: string
  eventTime: number
  type: number
  clientType: number
}
export const netstatApi = (event: ExamNetstatEvent): Promise<{ status: number }> =>
  http.post(exam('exam-record/netstat'), event)

export const examMarkPaper = (examRecordId: string, remark?: string): Promise<ExamWithPaper> =>
  http.get(exam('mark/paper'), { params: { examRecordId, remark } })
export interface MarkedPaper {
  examRecordId: string
  examId: string
  isMark: 1
  remark?: string
  scores: { questionId: string; score: number }[]
}
export const submitMarks = (marks: MarkedPaper): Promise<{ msg: number; score?: number }> =>
  http.post(exam('mark/submit'), marks)
