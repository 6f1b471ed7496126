/*
 * Asks the services about other members, lecturers, the member's own study, points and composed
 * pages. No state is held here: most functions turn their arguments into a path and a query and
 * pass the answer on as it came, described by types but not checked at run time. Two kinds stand
 * apart: the figures of another member, gathered by several requests at once, and creations, which
 * go through `sendOnce`.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { CanvasPage } from '@/contracts/home'

export interface Paging {
  page: number
  pageSize: number
}
/**
 * Adds the service prefix and hands on a copy of the params, not the caller's object. An id that
 * belongs in the path has to be put there through `idPath` beforehand.
 */
const get = <T>(path: string, params: object = {}): Promise<T> => http.get(servicePath(path), { params: { ...params } })

/* Other members */
export interface OtherMember {
  fullName: string
  organization?: { name?: string }
  memberDetail?: { headPortraitPath?: string }
}
interface Hours {
  courseHourResult?: { totalHour?: number }
  totalScore?: number
}
/** What the company shows of a member to others, in the order of the page; undefined: it can't be had, and the page stands without it. */
export type MemberFigures = [
  OtherMember,
  number[] | undefined,
  Hours | undefined,
  { totalScore?: number } | undefined,
  { experience?: number }[] | undefined,
  number | undefined,
]
/**
 * Rejects when the member's detail can't be had, as that request has no catch of its own; a
 * failure of the others just leaves their place undefined.
 */
export async function getUserInfo(memberId: string): Promise<MemberFigures> {
  // `void` makes the handler return undefined after the warning, so that `Promise.all` doesn't
  // reject over one lost figure.
  const figure = <T>(path: string, params: object = { memberId }) =>
    get<T>(path, params).catch((failure: unknown) => void console.warn('figures of a member', failure))
  // The requests start together, and the answers keep the order of this list, whichever arrives
  // first; it has to match `MemberFigures`, whose values are told apart by position. Study time
  // comes bare or wrapped: [5, 9] and { studyTime: [5, 9] } both give [5, 9].
  return Promise.all([
    get<OtherMember>('human/member/other/detail', { memberId }),
    figure<{ studyTime?: number[] } | number[]>(
      'course-study/course-study-progress/other/history-and-now-duration',
    ).then((answer) => (Array.isArray(answer) ? answer : answer?.studyTime)),
    figure<Hours>('system/credit/detail-hour-other'),
    figure<{ totalScore?: number }>('system/integral-result/other/grade'),
    figure<{ experience?: number }[]>('exam/game/front/other-members-info', { ids: memberId }),
    figure<number>('system/certificate-record/other/count'),
  ])
}
/** One of those who report to the supervisor. */
export interface TeamMember {
  memberId: string
  memberFullName: string
  organizationName?: string
  headPortraitPath?: string
}
/** By organisation, or by name and level. */
export const memberListApi = (
  query: Paging & {
    department?: number
    orgId?: string
    sort?: number
    name?: string
    selectIds?: string
    type?: number
  },
): Promise<ListPage<TeamMember>> => get('human/member-superior', query)
export interface NewsItem {
  id?: string
  bussinessType: number
  bussinessName: string
  createTime: number
}
export const getMyLastNews = ({
  pagination,
  memberId,
}: {
  /**
   * Nested for the caller but sent flat: `page`, `pageSize` and `memberId` stand side by side in
   * the query.
   */
  pagination: Paging
  memberId: string
}): Promise<ListPage<NewsItem>> => get('human/person-page/my-latest-news', { ...pagination, memberId })

export interface Lecturer {
  id: string
  member?: { fullName?: string } | null
  organizationName?: string
  /** The introduction, plain and rich. */
  content?: string
  contentRich?: string
  courseNum?: number
  avgScore?: number
  headPortraitPath?: string
}
export const lecturerInfo = (memberId: string): Promise<Lecturer> =>
  get('training/lecturer/find-by-member', { memberId })
export interface LecturerCourseRecord {
  id: string
  name: string
  coverPath?: string
  avgScore?: number
  scoreMemberCount?: number
  visits?: number
}
/**
 * Wants the lecturer's id, whereas the next function wants a member's. Both are strings, so the
 * compiler won't notice a mix-up.
 */
export const lecturerCourse = (lecturerId: string, paging: Paging): Promise<ListPage<LecturerCourseRecord>> =>
  get('course-study/course-front/lecturer-course-record', { lecturerId, ...paging })
export const lecturerFtowfCourse = (memberId: string, paging: Paging): Promise<ListPage<LecturerCourseRecord>> =>
  get('training/ftwof/lecturer-ftowf-course', { memberId, ...paging })

/* The member's own study */
export interface FigureRecord {
  id: string
  type?: string
  name: string
  businessName?: string
  createTime: number
  score?: number | null
}
export interface FigureRecords extends ListPage<FigureRecord> {
  total?: number
  available?: number
}
/**
 * An end may be missing or an empty string; neither is filtered out here before it is sent.
 * `isArchiver` picks the service in `getFigureRecords`, while the exchange lists have a function
 * for each side and send it along.
 */
export interface Span {
  startTime?: number | ''
  endTime?: number | ''
  isArchiver?: boolean
}
/** `figure`: "credit" or "hour"; `standard`: "1" required, "2" elective, "0" others. */
export const getFigureRecords = ({
  figure,
  isArchiver,
  ...query
}: Paging & Span & { figure: string; standard?: string }): Promise<FigureRecords | null> =>
  get(`${isArchiver ? 'history' : 'system'}/credit/front/records`, { type: figure, ...query })

export interface StudyItem {
  id: string
  /** Of the course or subject. */
  courseId: string
  /** `businessType` 2: a subject. */
  courseInfo?: { name?: string; cover?: string; businessType?: number }
  finishStatus?: number
  canGiveUp?: boolean
}
export const getStudyItems = (query: Paging & Record<string, unknown>): Promise<ListPage<StudyItem>> =>
  get('course-study/course-study-progress/personCourse-list', query)
/**
 * `idPath` keeps an id with a slash within one segment: "a/b" becomes a%2Fb.
 */
export const giveUpStudy = (id: string): Promise<void> =>
  http.delete(servicePath(`course-study/course-register/front/${idPath(id)}`))

export interface Activity {
  id: string
  businessId: string
  businessType: number
  type: number
  name: string
  url?: string
  coverPath?: string
  startTime?: number
  endTime?: number
  examTimes?: number
}
/**
 * The status "archiver" moves the question to the history service; any other, or none, asks
 * "human". The status stays in the query either way.
 */
export const getActivities = (query: Paging & Record<string, unknown>): Promise<ListPage<Activity>> =>
  get(`${query.activityStatus === 'archiver' ? 'history' : 'human'}/activity/front/mine`, query)

/* Points */
export const getIntegralApi = (): Promise<{ maxScore?: number; totalScore?: number }> =>
  http.get(sysAPI().integralGrade)
/**
 * `ruleParts` words such a line: without `descThird` the second figure is dropped, too, and a null
 * `ruleScore` reads as 0, except for `user_get_most`, which then has a text of its own.
 */
export interface IntegralRuleLine {
  ruleKey: string
  descFirst: string
  descSecond: string
  descThird?: string
  ruleNum?: number
  ruleScore?: number | null
}
export interface IntegralAspect {
  aspectType: string
  aspectDesc: string
  ruleList: IntegralRuleLine[]
}
export const getIntegralGrade = (): Promise<IntegralAspect[]> => get('system/integral-rule/front/aspects')
export interface Rating {
  gradeScore?: number
  gradeName: string
  cover?: string
}
export const getRatingRule = (): Promise<Rating[]> => get('system/integral-rule/front/levels')
export interface ExchangeRule {
  status: number
  integral: number
}
/** One for each kind of exchange, in their order. */
export const exchangeRule = (type: number): Promise<ExchangeRule[] | null> =>
  get('system/integral-exchange/front/rules', { type })
export const exchangeAvailable = (type: number): Promise<number> =>
  get('system/integral-exchange/front/available', { type })
/**
 * An exchange that is repeated after a lost answer must not count twice, hence `sendOnce`.
 */
export const toChange = (exchange: { type: number; num: number }): Promise<void> =>
  sendOnce(servicePath('system/integral-exchange/front'), exchange)
export interface FlowRecord {
  id?: string
  ruleName: string
  score: number
  createTime: number
  typeStr?: string
  businessName?: string
  maxScore?: number
}
/**
 * The path is taken from `sysAPI()` at the time of the call and doesn't go through `servicePath`.
 * Callers have to expect null.
 */
export const getIntegralExchangeList = (query: Paging & Span): Promise<ListPage<FlowRecord> | null> =>
  http.get(sysAPI().personListFlow, { params: { ...query } })
export const getHistoryIntegralExchangeList = (query: Paging & Span): Promise<ListPage<FlowRecord> | null> =>
  http.get(sysAPI().personHistoryListFlow, { params: { ...query } })

/* Composed centres */
export interface PageConfig {
  id: string
  /** 2: made of low-code pages, which have a renderer of their own. */
  category?: number
  pageRelation?: { canvasPageConfigId: string }[]
}
/** What the member's company composed. */
export const getPageCenterConfigApi = (organizationId: string): Promise<PageConfig | null> =>
  get('system/page-config/front/center', { organizationId })
/**
 * Asks by the id of the configuration, not by organisation as the function above does.
 */
export const getPageConfigApi = (id: string): Promise<PageConfig | null> => get(`system/page-config/${idPath(id)}`)
/** As the action `getCanvasBatch`, whose code would have to be fetched before "me" can ask. */
export const getComposedPages = async (ids: readonly string[]): Promise<CanvasPage[]> =>
  (await get<CanvasPage[] | null>('system/page/batch', { ids: ids.join() })) ?? []
