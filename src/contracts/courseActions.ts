import type { CourseInfo, CourseRule, InteractiveExercise } from './course'

/** Where a course is opened from, as far as the caller knows it. */
export interface OpenCourse {
  courseId: string
  /** Kind of the source: 3 position, 6 subject, 2 or 8 learning package. */
  type?: number | string
  isRequired?: number | string
  sourceId?: string
  /** The class that it was bought with. */
  classId?: string
  /** 2 business home, 4 home widget, 5 banner of a page, 10 subject or position plan, 15 personal centre. */
  entrance?: number
  homeConfigId?: string
  isSupervise?: boolean
  /** Trial before signing up or buying. */
  isCoursePreview?: boolean
  knowledgePaymentEnable?: boolean
  /** A file of the course to open at once. */
  sourceCourseOptions?: {
    courseId?: string
    attachmentId?: string
    attachmentType?: number | string
    startPosition?: number | string
  }
  /** The home's bar with the last course: whoever goes back from there finds all their courses. */
  jumpFrom?: 'homeFixedPop'
  /** The course page takes the caller's place in the history. */
  notAddHistoryRecord?: boolean
}

export interface FaceCollection {
  /** False: the company has switched the comparison off. */
  companySupport: boolean
  /** 1: the faces match. */
  result: number
  examFaceStatistics?: {
    count: number
    overLimit?: boolean
    status?: number
    nextCount?: number
    needCollect?: boolean
  }
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens a course from anywhere: checks access, then opens its page or says why not. */
    validateCourseInfo: (course: OpenCourse) => Promise<void>
    /** Loads a course into the study store and resolves with it. `isPerview`: for approvers, `resourcesPlat`: of the resource platform. */
    getCourseInfo: (course: {
      courseId: string
      type?: number | string
      isRequired?: number | string
      sourceId?: string
      isPerview?: boolean
      resourcesPlat?: boolean
    }) => Promise<CourseInfo>
    /** Resolves once the member is registered for the course. */
    registerStudy: (course: {
      courseId: string
      type?: number | string
      isRequired?: number | string
      sourceId?: string
      homeConfigId?: string
    }) => Promise<void>
    /** Loads the progress rule into the persistence store. */
    getCourseRule: () => Promise<CourseRule>
    /** The questions in a video. */
    getExerciseList: (section: { sectionId: string; courseId: string }) => Promise<InteractiveExercise[]>
    /** False: the section may not go on counting (its face check is open). */
    checkProgressApi: (section: { courseId: string; sectionId: string }) => Promise<{ result: boolean }>

    /** Address that starts a package lies with the company whose id this answers. */
    getCourseScorm: (scorm: {
      sectionId: string
      courseId: string
      scormId: string
      clientType: 1
    }) => Promise<{ id: string }>

    /** The questions of an AI study guide, and starting them afresh. */
    getCoursePracticeListApi: (guide: { guideStudyId: string; recordId: string }) => Promise<Record<string, unknown>[]>
    resetCoursePracticeApi: (guide: { guideStudyId: string; recordId: string }) => Promise<void>

    /** Compares a face photo during an exam. `image` is the stored photo's address. */
    faceCollectAPI: (photo: {
      examId: string
      imageType: 1
      currentCount: number
      image: string
      examRecordId: string
    }) => Promise<FaceCollection>
    /** Holds an exam while a face is being checked. */
    pauseExamAPI: (pause: Record<string, unknown>) => Promise<unknown>
    /** `status` 0: wrong password. */
    validatePassword: (check: { accessSecret: string; encrypt: true }) => Promise<{ status: number }>
    /** Registers a face photo (Base64 text) for the member; 0: done. */
    addUpdateFace: (photo: { imageStr: string }) => Promise<{ error_code: number }>
  }
}
