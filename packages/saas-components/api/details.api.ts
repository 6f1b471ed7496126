import { idPath, servicePath } from '@/common/api/paths'
import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'

/** What the services tell of a business object by its id; which fields come depends on the kind. */
export interface BusinessDetail {
  id: string
  name?: string
  coverPath?: string
  [field: string]: unknown
}

const findByIds =
  (path: string) =>
  (ids: string): Promise<BusinessDetail[]> =>
    http.post(servicePath(path), { ids }, { encode: true })

export const getTrainingSourceByIds = findByIds('training/student/class-info/front/find-by-ids')
export const getActivitySourceByIds = findByIds('training/external-activity/list')
export const findExamsByIdsOld = findByIds('exam/exam/front/find-by-ids-old')
export const findResearchByIds = findByIds('exam/research-activity/front/find-by-ids')
export const findNewLivesByIds = findByIds('mix-biz/new/front/find-by-ids')
export const findGenseeByIds = findByIds('course-study/gensee/front/find-by-ids')
export const findCourseInfoByIds = findByIds('course-study/course-info/front/find-by-ids')
export const findHomeCompetitionsByIds = findByIds('mix-biz/competition/home/find-by-ids')

/** A medium that a course holds. */
export interface MediaSection {
  id: string
  sectionType: number
  resourceId: string
  isCloud?: number
}
export interface CourseMedia {
  id: string
  isTrialWatch?: boolean | number
  courseChapterSections: MediaSection[]
}

/** Guests have roads of their own. */
const guestPath = (path: string, guest: string) =>
  servicePath(`course-study/${ifEnablePageApp() ? `front/guest/${guest}` : path}`)

export const findAudioVideoByIds = (params: { ids: string; types: string }): Promise<CourseMedia[]> =>
  http.get(guestPath('course-info/front/find-audio-video-by-ids', 'course/find-audio-video-by-ids'), { params })
export const getSafeFile = (id: string, params: { isCloud?: number }): Promise<{ path?: string }> =>
  http.get(guestPath(`file/safe/${idPath(id)}`, `file/safe/${idPath(id)}`), { params })

/** The member's position and how far its learning has come. */
export interface PositionInfo {
  positionName?: string
  /** Missing: nothing is to be learned for the position. */
  percentage?: number
  percentText?: string
  /** The learning is open. */
  isPostable?: boolean
  /** 0 not started, 1 on the way, 2 finished. */
  studyStatus?: number
}
export const findPositionBasicInfo = (): Promise<PositionInfo | null> =>
  http.get(servicePath('course-study/position/front/find-basic-info'))
