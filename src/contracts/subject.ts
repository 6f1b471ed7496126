import type { Component } from 'vue'
import type { FinishStatus, StudyAttachment } from './course'

/** 3 link, 8 homework, 9 exam, 10 course, 11 training classes, 12 survey, 13 assessment, 14 and 17 live room, 18 AI practice. */
export type SubjectSectionType = number

export interface SubjectSection {
  id: string
  name: string
  sectionType: SubjectSectionType
  /** What the section opens. */
  resourceId: string
  /** The subject: business id of its surveys, assessments and live rooms. */
  courseId: string
  /** 1: required. */
  required?: number
  /** Missing: not started. */
  progress?: { finishStatus: FinishStatus; sectionType?: SubjectSectionType }
  isTrialWatch?: boolean
  url?: string
  courseTime?: number
  /** Hundredths. */
  topScore?: number
  showAnswerRule?: number
  examTimes?: number
  isOverByPassExam?: boolean | number
  passStatus?: number
}

export interface SubjectChapter {
  id: string
  name: string
  /** 1: its sections are studied in order. */
  learnSequence?: number
  courseChapterSections: SubjectSection[]
}

/** A learning path; the study store keeps the one on screen as `subjectInfo`. */
export interface SubjectInfo {
  id: string
  name: string
  cover?: string
  coverPath?: string
  /** HTML. */
  description?: string
  /** The whole subject is an outside address. */
  url?: string
  learnSequence?: number
  /** With an `id` once the member is registered. */
  studyProgress?: { id?: string }
  subjectChapters: SubjectChapter[]
  totalTimeSecond?: number
  courseHour?: number
  credit?: number
  /** 0 to 100. */
  avgScore?: number
  courseScore?: number
  releaseOrgName?: string
  releaseTime?: string | number
  photos?: SubjectPhoto[]
  attachments?: StudyAttachment[]
  topics?: { id: string; name?: string; group?: number }[]
  /** Its study is supervised: who may not study it is turned away. */
  isSupervise?: boolean
  /** Look of a learning map. */
  themeStyles?: { style?: number }
}

export interface SubjectPhoto {
  src: string
  w?: number
  h?: number
  name?: string
  createTime?: number
}

/** Where the study of a subject comes from: 3 a position, 2 and 8 a learning package. */
export interface SubjectRegisterRequest {
  subjectId: string
  type?: number | string
  isRequired?: number | string
  sourceId?: string
  /** Only for an AI practice that is about to open. */
  sectionId?: string
  homeConfigId?: string
}

/** Supervision of a subject refuses with this: "1" the real name isn't proved, "2" the study time is used up. */
export interface SuperviseRefusal {
  returnCode: string
  returnMsg: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Loads a subject into the study store and resolves with it. */
    getSubjectInfoDetail: (subject: { subjectId: string; resourcesPlat?: boolean }) => Promise<SubjectInfo>
    /** Brings chapters and progress of the subject in the study store up to date. */
    updateSubjectChapters: (subject: { subjectId: string; subjectInfo?: SubjectInfo }) => Promise<void>
    /** Whether the order of the subject in the study store still keeps a course closed. `finishedId`: a course that has just been finished. */
    isHeldInSubject: (course: { subjectId: string; courseId: string; finishedId?: string }) => Promise<boolean>
    /** The players of files beside a course or subject, 5 for sound and 6 for video: components that take `options` (`SectionPlayOptions`), the sound's also `title` and `outResource`. */
    getAttachmentPlayer: (kind: 5 | 6) => Promise<Component>
    /** The catalogue of the subject in the study store, for a page that was opened from it: takes `needPay` and `openId`, emits "closeCatalog" and "showFeeModal". */
    getSubjectCatalogue: () => Promise<Component>
    /** Resolves once the member is registered. */
    registerSubject: (subject: { subjectId: string }) => Promise<void>
    /** Loads how the subject is supervised into the study store. `deviceType`: 4 iOS, 3 else. Rejects with a `SuperviseRefusal`. */
    getSuperviseSubjectConfig: (subject: { subjectId: string; deviceType: 3 | 4 }) => Promise<void>
  }
}
