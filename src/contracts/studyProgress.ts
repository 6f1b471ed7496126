import type { FinishStatus } from './course'
import type { CompletedLocation, WatchedStretch } from './players'

interface ProgressCommit {
  encrypt: true
  /** The section's study log. Nothing is sent without one. */
  logId: string
  /** 1 a browser, 2 the Android app, 3 any other app. */
  accessWay: 1 | 2 | 3
  /** Last commit of a visit. */
  flush?: boolean
  /** The watched stretches count. */
  useNewRule?: boolean
}

/** Progress of a video or sound section. Within one log `studyTime` is a running total: never a difference. */
export interface VideoProgressCommit extends ProgressCommit {
  /** Seconds. */
  studyTime: number
  lessonLocation: number
  resourceTotalTime: number
  organizationId?: string
  isSupervise?: boolean
  /** With `useNewRule` only. */
  completedLocation?: CompletedLocation
}

/** The learned time of the whole course is written now. */
export interface CourseFlush {
  encrypt: true
  courseId: string
  flush?: true
  accessWay: 1 | 2 | 3
  useNewRule?: boolean
}

/** Progress of a document, picture, link or package. */
export interface DocProgressCommit extends ProgressCommit {
  /** Page, from 1. */
  lessonLocation?: number
  isCloud?: number
  /** The service times documents itself. What it couldn't hear of in time is told in seconds, as all of this log. */
  studyTime?: number
}

export interface VideoProgressAnswer {
  finishStatus?: FinishStatus
  /** The stretches as the server holds them now. */
  completedLocation?: CompletedLocation
  /** The log that goes on from here. */
  studyTempLogId?: string
  /** 1 to 4: a limit of study time is reached. */
  courseTimeOverflowType?: number
  courseId?: string
  resourceId?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens a study log for a section and keeps its id in the study store's `logIds`. Rejects when it can't be opened. */
    startProgress: (sectionId: string) => Promise<void>
    /**
     * Sends the learned time. A refusal carries `errorCode` and perhaps `studyTempLogId` in its `body`: 40907 and 40911 play again from the start,
     * 40909, 40910 and 40913 count from 0, 40920 another device studies.
     */
    commitVideoProgress: (commit: VideoProgressCommit | CourseFlush) => Promise<VideoProgressAnswer>
    /** The same for documents; the broadcast player sends its video record here when its section is a document. */
    commitDocProgress: (commit: DocProgressCommit | VideoProgressCommit | CourseFlush) => Promise<VideoProgressAnswer>
    /** The section of a subject counts as finished: links and live rooms, when they are opened. `beginTime`: now, in milliseconds. */
    commitSubjectUrl: (section: {
      sectionId: string
      beginTime: number
      clientType: 0
      finishStatus: 2
      completedRate: 100
    }) => Promise<void>
  }
}

declare module '@/common/bus' {
  interface BusEvents {
    /** Another device of the member studies: the course page stops the section and goes back. */
    antiBrushingCourse: []
    /** The watched stretches have changed, or go, or are these from now on (JSON text). */
    drawStudyBar: [{ completedLocation: WatchedStretch[]; totalTime: number }]
    clearRect: []
    reInitCanvasArray: [completedLocation: CompletedLocation]
    /** The label of the speed that the member has chosen, such as "1.5X". */
    changeSpeed: [label: string]
  }
}
