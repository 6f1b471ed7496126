/** The state of whatever the service generates. */
export const GENERATION_STATUS = {
  /** Nothing yet, or no longer waited for. */
  NOT_EXIST: 1,
  GENNING: 2,
  SUCCESS: 3,
  FAIL: 4,
} as const
export type GenerationStatus = (typeof GENERATION_STATUS)[keyof typeof GENERATION_STATUS]

export const PLAYSTATUS = { PLAYING: 1, PAUSED: 2 } as const
export type PlayStatus = (typeof PLAYSTATUS)[keyof typeof PLAYSTATUS]

/** 1 exam, 2 practice, 3 practice whose dialogue may bring further questions. */
export type TaskType = 1 | 2 | 3
export const EXAM = 1
export const FREE = 3
/** The results of a task are out: exams show what was said about each answer, too. */
export const PUBLISHED = 6

export interface SparringTaskInfo {
  id?: string
  name: string
  taskType: TaskType
  /** Seconds for each question; 0 or missing: no limit. */
  limitTime?: number
  questionNum?: number
  startTime?: number
  endTime?: number
  scenes?: string
  /** Markup. */
  target?: string
  status?: number
  /** What is said about each answer shows while the member practises. */
  needAnswer?: number
  /** The other side says a line after each answer. */
  enableLink?: number | boolean
  enableNext?: number | boolean
  /** Behind the dialogue: 1 with a path a picture of the task's own, else one of three. */
  fileType?: number
  filePath?: string
  /** The digital person while it listens. With it the task is practised before that person. */
  digitalWaitUrl?: string
  /** Attempts left; missing: as many as the member likes. */
  remainCount?: number
}

export interface SparringTaskRow {
  id: string
  name: string
  taskType?: TaskType
  scenes?: string
  status?: number
}

/** An attempt that begins. */
export interface StartedRecord {
  id: string
  /** Indexes of its questions, joined by ",". */
  questionSeq?: string
}
export interface SparringTaskRecord {
  id: string
  name: string
  time: number
  /** Out of 100; -1: none. */
  score: number
  isPass?: number
  code: GenerationStatus
}

export interface SparringQuestion {
  id: string
  content: string
  fileId?: string
  /** What a good answer would be. */
  answer?: string
}
export interface FilePreview {
  previewUrl?: string
  /** Milliseconds. */
  duration?: number
}
export interface AnswerComment {
  analysis?: string
  suggestion?: string
}
export interface SparringAnswerAnalysis extends AnswerComment {
  id: string
  code: GenerationStatus | string
}
export interface LinkLine {
  content?: string
  fileId?: string
}

/** An answer as it was given, with its question. */
export interface SparringAnswerRecord {
  id: string
  /** Duration in milliseconds. */
  question: { id: string; content: string; duration?: number; filePath?: string; fileId?: string }
  answer: string
  /** Seconds. */
  duration?: number
  filePath?: string
  fileId?: string
  humanAnswer?: string | LinkLine
}

export interface DialogueQuestion {
  type: 'robit'
  questionId: string
  content: string
  /** Seconds. */
  duration: number
  fileId?: string
  filePath?: string
  answer?: string
}
export interface DialogueAnswer {
  type: 'user'
  content: string
  fileId?: string | number
  filePath?: string
  /** Seconds. */
  duration?: number
  submitError?: boolean
  analyzeLoading?: GenerationStatus
  /** Empty until the service has it. */
  answerId: string
  visibleAnalysis: boolean
}
/** One exchange. */
export interface SparringDialogueEntry {
  id: string
  question: DialogueQuestion
  answer?: DialogueAnswer
  linkLanguage?: string | LinkLine
  /** Said before, in an attempt that goes on: nothing of it speaks by itself. */
  isPast?: boolean
}

export interface AnswerScore {
  id: string
  answer: string
  score: number
}
export interface SparringRecordAnalysis extends AnswerComment {
  code: GenerationStatus
  score?: number
  /** Seconds. */
  useTime?: number
  /** JSON text: a score out of 100 for each dimension. */
  ruleScore?: string
  answers?: AnswerScore[]
  task?: { id?: string; taskType: TaskType; status?: number; digitalWaitUrl?: string }
}

export interface RankRow {
  head?: string
  name: string
  organization?: string
  /** Seconds. */
  time?: number
  score: number
}
export interface TaskRank {
  head?: string
  /** -1: none. */
  rank: number
  time?: number
  score: number
  tops?: RankRow[]
}
