import type { FinishStatus } from '@/contracts/course'

/** How the study of a subject is supervised; the page adds the section in hand once that is registered. */
export interface SuperviseSettings {
  subjectId: string
  /** 4 iOS, 3 else. */
  deviceType: 3 | 4
  /** While a video plays: 1 codes, 2 faces. */
  videoOnHook?: number
  /** 1: a face before it starts. */
  videoStartFace?: number
  /** 1: the member records a video of themselves, once a section. */
  videoPlayRecord?: number
  /** Shortest length of that video, in seconds. */
  recordVideoTime?: number
  /** 0: as many checks as `triggerValue` says; 1 or 2: all of the plan. */
  triggerType?: number
  triggerValue?: number
  /** Goes back with each report as it came. */
  studyHourLimit?: unknown
  sectionProgressId?: string
  courseId?: string
  chapterId?: string
  sectionId?: string
  logId?: string
}

/** What the service expects in a section, and how much of it is done. */
export interface SuperviseCheckPlan {
  /** Seconds of the medium, rising. */
  config: number[]
  codeTimes: number
  /** With the one before the start. */
  faceTimes: number
  hasFaceRecord: boolean
  /** Second at which the recorded video is asked for. */
  videoStartPoint: number
}

export type CheckCounts = Partial<Pick<SuperviseCheckPlan, 'codeTimes' | 'faceTimes' | 'hasFaceRecord'>>

/** 1 a code, 2 a face, 3 the recorded video. */
export type CheckKind = 1 | 2 | 3

/** `returnCode` "0": done. Passed checks bring their new count. */
export interface SuperviseReply<Data = undefined> extends CheckCounts {
  returnCode: string
  returnMsg?: string
  /** Of a check that was issued. The code to type is the check's own, unless it has one to itself. */
  returnData?: { bizCode?: string; verificationCode?: string }
  data?: Data
}

export interface SupervisedSection {
  id: string
  studyTotalTime?: number
  logId: string
}

export interface SupervisedProgress {
  resourceId: string
  finishStatus?: FinishStatus
  lessonLocation?: number
  studyTotalTime?: number
  timeLimit?: unknown
}
