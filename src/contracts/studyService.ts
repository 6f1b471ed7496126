import type { CourseRule, KnowledgeSegment } from './course'
import type { FileRecord } from './files'
import type { VideoSource } from './players'

/** An item of a package; "sco" items and others start through different pages of the package player. */
export interface ScormItem {
  id: string
  parentId?: string
  title: string
  href?: string
  attachmentId?: string
  scormtype?: string
}

export interface RelatedCourse {
  id: string
  name: string
  coverPath?: string
}

/** The member's answer to a question in a video. */
export interface AnsweredExercise {
  id: string
  name?: string
  questionId?: string
  /** Second of the video. */
  timeStart?: number
  /** 1 right, 0 wrong, anything else: not answered. */
  answerStatus?: number
  answers?: string
  [field: string]: unknown
}

/** A stored video or the renditions of one. `clientType`: 1 Android, 2 iOS. */
interface CourseFile {
  id: string
  params?: { isCloud?: number; businessId?: string; clientType?: 1 | 2 }
}

declare module '@/common/dispatch' {
  interface Actions {
    /** The progress rule in its earlier form, into the persistence store. */
    getOldCourseRule: () => Promise<CourseRule>
    /** The company's settings of the players, into the study store. `id`: the root organisation, "1" when there is none. */
    chooseVideo: (organization: { id: string }) => Promise<void>
    /** Whether downloads are offered, into the study store. */
    getDownloadBtnConfig: (rule: { key: 'APP_FUNCTION_CONFIG'; organizationId: string }) => Promise<void>

    /** Courses with the same topics; start again at page 1 when `currentPage` isn't the page that was asked for. */
    getCourseRelated: (query: {
      topicIds: string
      courseId: string
      pageSize: number
      page: number
      simplification?: '1'
    }) => Promise<{ items: RelatedCourse[]; recordCount: number; currentPage: number }>
    /** The tutor that belongs to a course. */
    getCourseAi: (courseId: string) => Promise<{ knowledgeId?: string }>
    /** Counts a download of the course. */
    offlineCount: (courseId: string) => Promise<void>

    /** Brings the marks of the loaded course's sections up to date. True: coming back from an exam. */
    updateCourseProgress: (fromExam?: boolean) => Promise<void>
    /** Fetches the outside platform's progress of a course; 40919: too early. `type`: 1 in order, 2 free. */
    updateClientProgress: (course: {
      resourceId: string
      resourceType: 1
      type: 1 | 2
    }) => Promise<{ finishStatus?: number }>
    /** Whether the course `resourceId` counts as finished in the subject `courseId`. */
    courseHasFinished: (course: {
      resourceId: string
      sectionType: '10'
      courseId: string
    }) => Promise<{ success: boolean }>
    /** The course that follows in the subject; nothing after the last one. */
    checkCourseJump: (course: {
      resourceId: string
      courseId: string
      knowledgePaymentEnable?: boolean
    }) => Promise<{ resourceId?: string; name?: string } | undefined>

    /** File of a section, and the renditions of a video: from the classic store and from the cloud store. */
    getFileInfoWithCloud: (file: CourseFile) => Promise<FileRecord>
    getMp4FileInfoWithCloud: (file: CourseFile) => Promise<VideoSource[]>
    getVideoUrlNew: (video: {
      isCloud?: number
      businessId: string
      attachmentId: string
      appFlag: 1
    }) => Promise<VideoSource[]>
    /** Address of a courseware package, by resource id; items of a SCORM package, by attachment id. */
    getCourseWare: (resourceId: string) => Promise<{ viewUrl: string }>
    getScormTree: (attachmentId: string) => Promise<ScormItem[]>
    getSegmentList: (section: { sectionId: string; courseId: string }) => Promise<KnowledgeSegment[]>

    /** The member's answers to the questions in a video, by the section's `initSectionId`. */
    getMyExercise: (initSectionId: string) => Promise<AnsweredExercise[]>
    /** Keeps a question that was asked from the video. `content` is URI-encoded. */
    saveBarrageQuestionApi: (question: {
      content: string
      questionId?: string
      askTime?: number
      attachmentId?: string
      courseId: string
    }) => Promise<void>
    /** Keeps the page reached in a document that is listened to. */
    pdfLocation: (place: { courseId: string; attachmentId: string; lessonLocation: number }) => Promise<void>
  }
}
