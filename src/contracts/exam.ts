/** The member's attempt. */
export interface ExamRecord {
  id: string
  /** Hundredths. */
  score?: number | string
  /** 5, 6, 7, 9 and 10 have texts. */
  status?: number
  /** Milliseconds; the exam channel may move it. */
  endTime?: number
  switchTimes?: number
  /** The order in which this attempt sees its questions: a list, or its JSON text. */
  orderContent?: unknown
  /** The record with the best score. */
  topScoreRecordId?: string
  topScore?: number | null
  submitTime?: number
  examFaceStatistics?: { count: number; status?: number; nextCount?: number; needCollect?: boolean }
}

/** One of the member's attempts, as lists of them show it. */
export interface ExamAttempt {
  id: string
  /** Hundredths; missing until it is marked, and where scores aren't shown. */
  score?: number | null
  status?: number
  /** Milliseconds. */
  submitTime?: number
}

/** An exam as its page, the lists, the answer page and the marking page read it. */
export interface ExamInfo {
  id: string
  name: string
  coverIdPath?: string
  topic?: { topicId: string }[]
  /** Rank list: 1 shortest time, 2 summed score, 4 latest score, 8 a kind of its own. */
  rankType?: number
  /** 1: on the desktop only. */
  clientType?: number
  /** 4: scores are released later, -1: the answered paper stays closed. */
  paperViewRule?: number
  scoreSendStatus?: number
  isSetAccessSecret?: boolean
  isSetPersonalCode?: boolean
  /** `status` 0: waits for approval. */
  signUp?: { id: string; status?: number } | null
  needFillOutInfo?: boolean
  applicantNeedAudit?: boolean
  examRecord?: ExamRecord | null
  /** Milliseconds. */
  startTime?: number
  endTime?: number
  joinNumber?: number
  /** Hundredths. */
  credit?: number
  /** -1: no score may be shown. */
  showAnswerRule?: number
  /** 1: one question a page. */
  paperShowRule?: number
  /** 1: the paper's own order, for everybody. */
  paperSortRule?: number
  isShowParsing?: boolean
  /** 1: no pictures in short answers. */
  allowUploadPic?: number
  /** Minutes; points are hundredths. */
  duration?: number
  passScore?: number
  totalScore?: number
  questionNum?: number
  description?: string
  /** 0 or missing: as often as one likes. */
  allowExamTimes?: number
  examTimes?: number
  needSignUp?: boolean
  /** Leaving the app is allowed so many times. */
  isAllowSwitch?: boolean
  allowSwitchTimes?: number
  /** Milliseconds: everybody's paper is taken then. */
  forceSubmitTimeLimit?: number
  /** 11: nobody marks it by hand. */
  sourceType?: number
}

/** State of an exam in lists that name exams of other areas. */
export interface ExamRegistration {
  id: string
  allowExamTimes?: number
  showAnswerRule?: number
  isOverByPassExam?: boolean | number
  examRegist?: { topScore?: number; examTimes?: number; isReset?: number; passStatus?: number }
}

export interface BeforeExamRequest {
  id: string
  /** Always the exam's page, never the paper at once. */
  toBasic?: boolean
  /** "qrcode": from a scanned code or a link. */
  from?: 'qrcode'
  /** "course/subject": a section of a course or subject. */
  type?: string
  sectionId?: string
  /** The business home that the member came from. */
  homeConfigId?: string
  notAddHistoryRecord?: boolean
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens an exam from anywhere: checks access, then opens its page or the paper. */
    before_exam: (exam: BeforeExamRequest) => Promise<void>
    /** The member's state in these exams. One may be missing from the answer. */
    getExamInfo: (ids: string[]) => Promise<ExamRegistration[]>
    /** The member's attempts, without what the exam doesn't tell or not yet, and whether another one is running; `isSimulated`: at an exam for training. */
    getShownAttempts: (examId: string, isSimulated: boolean) => Promise<{ attempts: ExamAttempt[]; isRunning: boolean }>
    /** Papers whose time ran out without a network: the app's start sends them. */
    sendWaitingHandIns: () => Promise<void>
  }
}
