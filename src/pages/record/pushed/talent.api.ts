/*
 * Types and calls for the study that comes with a member's duty or groups. Every call is made by
 * the same helper, which fixes the path and the types once and leaves a function that takes only
 * the query. Lists come in pages, while progress comes as pairs of finished and total numbers.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** A course (1) or subject (2) that came with the member's duty or group. */
export interface PushedItem {
  businessId: string
  businessName: string
  businessType: 1 | 2
  /** 1: compulsory. */
  require?: 0 | 1
  /** 0 not begun, 1 begun, 2 finished. */
  finishStatus?: 0 | 1 | 2
  coverPath?: string
}
/**
 * Either number may be missing or null, so whoever shows them needs a fallback.
 */
export interface Progress {
  finishNum?: number | null
  totalNum?: number | null
}
export interface GroupRecord extends Progress {
  businessId: string
  businessName: string
  pushTime?: number
}
/** Sections of a course or subject. */
export interface SectionNumber extends Progress {
  id: string
}
interface Paging {
  page: number
  pageSize: number
}
/**
 * The filter uses the same numbers as finishStatus of an item, and may be left out.
 */
interface StudyQuery extends Paging {
  finishStatus?: number
}

/** The service knows some of these with a slash at their beginning. */
const get =
  <Query extends object, Answer>(path: string) =>
  (params: Query): Promise<Answer> =>
    http.get(servicePath(path), { params })

/**
 * The answer types are only declared here; nothing checks at run time that the service keeps to
 * them.
 */
export const getDutyStudyListApi = get<StudyQuery, ListPage<PushedItem>>('/course-study/job/front/job-study')
export const getGroupStudyListApi = get<StudyQuery & { tagId: string }, ListPage<PushedItem>>(
  '/course-study/tag/front/tag-study',
)
export const getGroupListApi = get<Paging, ListPage<GroupRecord>>('course-study/tag/front/tag-study-list')
export const getDutyStudyProgressApi = get<object, Progress>('/course-study/job/front/job-study-progress')
/**
 * Takes several ids in one string, not as an array, and answers with one list whose entries carry
 * their id.
 */
export const getSubjectNumber = get<{ ids: string }, SectionNumber[]>(
  '/course-study/subject-progress/course-section-study-number',
)
export const getCourseNumber = get<{ ids: string }, SectionNumber[]>(
  '/course-study/course-study-progress/course-section-study-number',
)
export const getGroupStudyProgressApi = get<{ tagId: string }, Progress>(
  'course-study/tag-manage/current-study/detail-count',
)
export const getDutyGroupArchivistProgressApi = get<{ ids: string }, SectionNumber[]>(
  'history/course-study-progress/course-section-study-number',
)
