import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface PositionBasicInfo {
  positionId?: string
  name?: string
  /** Its picture. */
  inco?: string
  /** What whoever holds it must be able to do. */
  desc?: string
  /** The document that describes it. */
  instructionId?: string
  /** Of what the position asks for. */
  requireCompleteCount?: number
  requireTotalCount?: number
  /** What was opened last. */
  lessonLocation?: string
  /** Chapters are studied in their order. */
  learnSequence?: number | boolean
}
export interface PositionSection {
  businessId: string
  /** 1 course, 2 subject, 3 homework, 4 exam. */
  businessType: number
  name: string
  /** 1: compulsory. */
  require?: number
  finishStatus?: number
  /** Of an exam: null while it was never taken. */
  passStatus?: number | null
  /** Seconds. */
  courseTime?: number
}
export interface PositionChapter {
  id: string
  name: string
  contentNum?: number
  /** Its things are studied in their order. */
  learnSequence?: number | boolean
  positionSections?: PositionSection[]
}
/** A step of the way that leads on from a position. */
export interface PositionStep {
  id: string
  name: string
}
/** How far a member is in the plan of one position. */
export interface PositionProgressStatus {
  requireCompleteCount?: number
  requireTotalCount?: number
  /** 3: finished. */
  status?: number
  /** The task that asks for it. */
  taskId?: string
}
export interface PositionProgressItem {
  name: string
  businessType: number
  require?: number
  finishStatus?: number
  score?: number | null
  finishTime?: number
  chapterName?: string
}
/** A position that a member holds. */
export interface MemberPosition {
  id?: string
  name: string
  organization?: { id?: string; name?: string }
}
export interface AbilityRow {
  name: string
  requireCompleteCount?: number
  requireTotalCount?: number
}

const get = <T>(path: string, params: object = {}): Promise<T> => http.get(servicePath(path), { params: { ...params } })
const OWN = 0
const DEVELOPMENT = 1

/** Without an id: the member's main position. */
export const getBasicInfo = (positionId = ''): Promise<PositionBasicInfo | null> =>
  get('course-study/position/front/find-basic-info', { positionId })
export const getChapterSectionInfo = (positionId: string, isDevelopment = false): Promise<PositionChapter[] | null> =>
  get('course-study/position/front/find-chapter-section-info', {
    devPositionFlag: isDevelopment ? DEVELOPMENT : OWN,
    positionId,
  })
/** All positions that the member holds. */
export const findPartTimePosition = (): Promise<MemberPosition[] | null> => get('human/member/find-part-time-position')
/** Positions that the member can grow into. */
export const getDevPositionList = (positionId: string): Promise<{ id: string; name: string }[] | null> =>
  get('human/position/dev-position-list', { positionId })
export const getDevPositionLine = (positionId: string): Promise<PositionStep[] | null> =>
  get('human/position/dev-position/line', { positionId })
export const getFrontAbilityModel = (positionId: string): Promise<AbilityRow[] | null> =>
  get('course-study/position/front/ability/model', { positionId })
/** What was opened last, for the next visit. */
export const updateLocation = (place: { positionId: string; sectionId: string }): Promise<void> =>
  http.put(servicePath('course-study/position/front/location'), place)

/* Of any member */
export const findPositionsOf = (memberId: string): Promise<MemberPosition[] | null> =>
  get('human/member/find-part-time-position', { memberId })
export const findBasicPosition = (memberId: string): Promise<PositionBasicInfo | null> =>
  get('course-study/position/front/find-basic-info', { memberId })
export const getPosterApi = (query: { id: string; memberId: string }): Promise<PositionProgressItem[] | null> =>
  get('course-study/position/front/person-progress', query)
export const getPositionProgressApi = (query: {
  positionId: string
  memberId: string
}): Promise<PositionProgressStatus | null> =>
  get('course-study/position/front/find-position-study-progress-status', query)

// The service offers these, too; no page asks for them yet.
export const getPositionStudyProgressApi = (params: object): Promise<unknown> =>
  get('course-study/position/front/find-position-study-progress', params)
export const getPositionDutyGroupStatusApi = (params: object): Promise<unknown> =>
  get('course-study/position/front/business-study-status', params)
