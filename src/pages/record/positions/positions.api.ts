import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface PositionProgressRow {
  positionId: string
  name: string
  organizationName?: string
  /** Of what the position asks for. */
  requireCompleteCount?: number
  requireTotalCount?: number
}

export interface PositionBasicInfo {
  positionId?: string
  name?: string
  /** Its picture. */
  inco?: string
  /** What whoever holds it must be able to do. */
  desc?: string
  /** The document that describes it. */
  instructionId?: string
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
export interface HeldPosition {
  positionId: string
  name: string
  organizationId?: string
}
/** A step of the way that leads on from a position. */
export interface PositionStep {
  id: string
  name: string
  requireCompleteCount?: number
  requireTotalCount?: number
  positions?: { id?: string; name: string; desc?: string; instructionId?: string }[]
}
export interface AbilityRow {
  name: string
  requireCompleteCount?: number
  requireTotalCount?: number
}

const get = <T>(path: string, params: object = {}): Promise<T> => http.get(servicePath(path), { params: { ...params } })
const OWN = 0
const DEVELOPMENT = 1

export const getPositionStudyProgressApi = (): Promise<PositionProgressRow[]> =>
  get('course-study/position/front/find-position-study-progress')
/** Without an id: the member's main position. */
export const getBasicInfo = (positionId = ''): Promise<PositionBasicInfo | null> =>
  get('course-study/position/front/find-basic-info', { positionId })
export const getChapterSectionInfo = (positionId: string, isDevelopment = false): Promise<PositionChapter[] | null> =>
  get('course-study/position/front/find-chapter-section-info', {
    devPositionFlag: isDevelopment ? DEVELOPMENT : OWN,
    positionId,
  })
/** All positions that the member holds. */
export const findPartTimePosition = (): Promise<HeldPosition[] | null> => get('human/member/find-part-time-position')
/** Positions that the member can grow into. */
export const getDevPositionList = (positionId: string): Promise<{ positionId: string; name: string }[] | null> =>
  get('human/position/dev-position-list', { positionId })
export const getDevPositionLine = (positionId: string): Promise<PositionStep[] | null> =>
  get('human/position/dev-position/line', { positionId })
export const getFrontAbilityModel = (positionId: string): Promise<AbilityRow[] | null> =>
  get('course-study/position/front/ability/model', { positionId })
/** What was opened last, for the next visit. */
export const updateLocation = (place: { positionId: string; sectionId: string }): Promise<void> =>
  http.put(servicePath('course-study/position/front/location'), place)
