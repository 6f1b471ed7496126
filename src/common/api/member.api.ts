/*
 * Reads what the service knows of other members, of lecturers and their courses, and of class
 * rates. Requests that need nothing but a member's id come from one factory, `ofMember`; the
 * others take a parameter object and hand it on as the query, or build the query from their
 * arguments. Nothing is kept here between calls.
 */
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { servicePath } from './paths'

// What the page of another member shows.
const ofMember =
  <T>(path: string) =>
  (memberId: string): Promise<T> =>
    http.get(servicePath(path), { params: { memberId } })

/**
 * Fields are `unknown`, so whoever reads one has to narrow it first.
 */
type Row = Record<string, unknown>
/**
 * `userAvatar('7')` asks with `memberId=7` and resolves with the whole record.
 */
export const userAvatar = ofMember<Row>('human/member/other/detail')
export const studyTime = ofMember<Row>('course-study/course-study-progress/other/history-and-now-duration')

export interface NewsItem {
  bussinessType: 1 | 2 | 3 | 4 | 5
  bussinessName: string
  createTime: number
  [field: string]: unknown
}

export const lecturerInfo = (params?: object): Promise<Row> =>
  http.get(servicePath('training/lecturer/find-by-member'), { params })
export const lecturerCourse = (params?: object): Promise<ListPage<Row>> =>
  http.get(servicePath('course-study/course-front/lecturer-course-record'), { params })
export const lecturerFtowfCourse = (params?: object): Promise<ListPage<Row>> =>
  http.get(servicePath('training/ftwof/lecturer-ftowf-course'), { params })

interface RatePage {
  page: number
  pageSize: number
  status?: number | string
  range?: number | string
}
export interface ClassRate {
  className: string
  classType: number
  status: number
  rate: number
}
export const classJoinrate = (params: RatePage): Promise<ListPage<ClassRate>> =>
  http.get(servicePath('aggregation/detail/class-join/page'), { params })
export const classGraduateDetail = (params: RatePage): Promise<ListPage<ClassRate & { trainType: number }>> =>
  http.get(servicePath('aggregation/detail/class-graduate/page'), { params })

// The service offers these, too; no page asks for them yet.

export const hourOther = ofMember<Row>('system/credit/detail-hour-other')
export const integralResult = ofMember<Row>('system/integral-result/other/grade')
/**
 * The answer may be a bare number instead of a record: tell the two apart before reading a field.
 */
export const certificateRecord = ofMember<number | Row>('system/certificate-record/other/count')

/** `ids` joined by commas. */
export const otherMembersInfo = (ids: string): Promise<Row[]> =>
  http.get(servicePath('exam/game/front/other-members-info'), { params: { ids } })
/**
 * Flattens the nested paging for the query: `{ pagination: { page: 1, pageSize: 10 }, memberId:
 * '7' }` is asked as page 1, size 10, member 7, side by side.
 */
export const myLastNews = ({
  pagination: { page, pageSize },
  memberId,
}: {
  pagination: { page: number; pageSize: number }
  memberId: string
}): Promise<ListPage<NewsItem>> =>
  http.get(servicePath('human/person-page/my-latest-news'), { params: { pageSize, page, memberId } })
