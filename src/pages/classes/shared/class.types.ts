export interface UpgradeRequirement {
  /** 1 standard, 2 excellent. */
  assessment: number
  mustNum?: number
  chooseNum?: number
  /** Hundredths of an hour. */
  mustCourseHour?: number
  chooseCourseHour?: number
  academicMustNum?: number
  academicChooseNum?: number
}
export type RequirementKey = Exclude<keyof UpgradeRequirement, 'assessment'>

export interface ClassInfo {
  id: string
  className: string
  coverPath?: string
  bannerPath?: string
  classNotice?: string
  /** 7: over. */
  status?: number
  /** 4: without sign-ins. */
  signType?: number
  /** 1: the home lists the activities of the day. */
  classType?: number
  /** 2 step by step, 3 by requirements. */
  assessmentType?: number
  /** 1: one step after the other. */
  chapterSortStudy?: number
  showRanking?: number
  rankingRule?: number | string
  startTime?: number
  endTime?: number
  address?: string
  topics?: { topicId: string }[]
  isRegisterReason?: number
  registerStartTime?: number
  registerEndTime?: number
  registerTime?: number
  serverTime?: number
}
/** A member's state in a class: belongs to it. */
export const STUDENT = 2

/** What the people who lead a class are there. */
export const STAFF = { CLASS_TEACHER: 1, LECTURER: 2 } as const

/** Kinds of activities. */
export const businessTypes = {
  FACETEACH: 0,
  EXAME: 1,
  ASSESSMENT: 2,
  INVESTIGATE: 3,
  LIVE: 4,
  ASSIGNMENT: 5,
  OTHER: 6,
  EXAM_KH: 7,
  COURSE: 8,
} as const
export const ActivitySectionTypes = { EXAME: 1, ASSIGNMENT: 2, ASSESSMENT: 3 } as const

export interface ActivitySection {
  businessType: number
  businessId: string
  name: string
  startTime?: number
  endTime?: number
}
export interface Attachment {
  id?: string
  attachmentId?: string
  name: string
  attachName?: string
}
export interface ClassActivity {
  id?: string
  businessType: number
  businessId: string
  businessName: string
  startTime?: number
  endTime?: number
  required?: boolean | number
  classStudentActivityProgress?: { status?: number; activityScore?: number; finishStatus?: number }
  activityLectures?: { lecturerName: string }[]
  classroomAddress?: string
  businessAttachments?: Attachment[]
  activitySections?: ActivitySection[]
  coverPath?: string | null
  isTrialWatch?: boolean
}
export interface StepRecord {
  id: string
  name: string
  /** 0 none, 1 standard, 2 excellent. */
  studentAssessment: number
}
export interface StepProgress {
  progressFlag?: number
  chapterNum?: number
  excellentChapterNum?: number
  chapterAllNum?: number
}
export type RequirementProgress = Partial<Record<RequirementKey, number>> & {
  upgradeRequirement?: UpgradeRequirement[]
}
export interface TodoItem {
  id: string
  businessType: number
  businessId?: string
  name?: string
  businessName?: string
  endTime?: number
  /** What it is done within, and its name. */ activityId?: string
  ascriptionActivityName?: string
}
export interface NoticeItem {
  id: string
  title: string
  content: string
  memberName?: string
  createTime?: number
}
export interface ClassSign {
  id: string
  name: string
  place?: string
  startTime: number
  endTime: number
  signState?: number
  leaveStatus?: number
  refuseReason?: string
  classInfo?: { signType?: number }
}
