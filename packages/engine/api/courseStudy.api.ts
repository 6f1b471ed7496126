/*
 * Holds the requests for knowledge, courses, subjects, lives and learning packages. Most are made
 * by asks, which sends a GET and picks the guest path at each call if one is given and the asker
 * is a guest, or by tells, which posts a body. Requests that need an id in the path, a body
 * together with params, or params for guests alone call http directly. getGuessApi is the one that
 * joins two answers: it fetches cards, then the times of the subjects among them.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { ifEnablePageApp } from '@/common/guests/guests'
import { http } from '@/common/request/http'
import type { CategoryNode } from '../base/tree'
import { asks, tells } from './asks.api'
import type { GuessCard, KnowledgeListEntry, MemberCompany, Named, StudyRecord } from './courseStudy.types'
import type { LiveRow } from './schedule.types'

// Knowledge
export const getKnowledgeData = asks<ListPage<KnowledgeListEntry>>(
  'course-study/resource-pool/knowledge/front',
  'course-study/front/guest/resource-pool/knowledge/pageList',
)
export const getKnowledgeCatalog = asks<CategoryNode[]>(
  'course-study/resource-pool/knowledge/chooser',
  'course-study/front/guest/resource-pool/knowledge/chooser',
)
export const getTagId = asks<Named[]>('course-study/resource-pool/knowledge/topics')
export const getKnowledgeFirstList = (): Promise<CategoryNode[]> =>
  http.get(servicePath('course-study/knowledge-category/front/first'))
export const getKnowledgeChildren = ({ parentId }: { parentId: string }): Promise<CategoryNode[]> =>
  http.get(servicePath('course-study/knowledge-category/front/children'), { params: { parentId } })

// Courses and subjects
export const getStudyListApi = asks<ListPage<StudyRecord>>(
  'course-study/resource-pool/course/front',
  'course-study/front/guest/resource-pool/course/pageList',
)
export const getStudyProgressByIdsApi = asks<{ courseId: string; finishStatus?: number }[]>(
  'course-study/course-front/course-info-progress',
)
/**
 * Has the same path as getStudySectionByIdsApi but no guest path, so guests who use this one are
 * sent to the members' path. On open pages the other one is needed.
 */
export const findCourseInfoSectionById = asks<Record<string, number>>('course-study/course-front/course-info-section')
export const getStudySectionByIdsApi = asks<Record<string, number>>(
  'course-study/course-front/course-info-section',
  'course-study/front/guest/course/section-count',
)
export const getCourseList = asks<ListPage<StudyRecord>>('course-study/course-front')
/** Members are known by themselves; only guests say for which home they ask. */
export const memberCompanyApi = (params: { homeConfigId: string }): Promise<MemberCompany[]> =>
  ifEnablePageApp()
    ? http.get(servicePath('course-study/front/guest/member-company'), { params })
    : http.get(servicePath('course-study/course-front/member-company'))
export const getSubjectTimeIdsApi = asks<{ id: string; courseTime: number }[]>(
  'course-study/course-info/get-subject-course-time',
)
export const studyTimeRankApi = asks('course-study/course-total/study-time-rank')
export const lecturerCourseOnlieApi = asks<ListPage<StudyRecord>>('course-study/course-front/lecturer-course-record')

/**
 * Compared as a number with a card's businessType; the resourceType of a StudyRecord may be text
 * and would not match.
 */
const SUBJECT = 2
/** What the member may like. The time of a subject is asked for apart; the cards stand also without it. */
export async function getGuessApi(params?: object): Promise<GuessCard[]> {
  // An answer of null counts as no cards. A failure here is not caught and reaches the caller,
  // unlike one of the question for times below.
  const cards =
    (await http.get<GuessCard[] | null>(servicePath('course-study/course-info/front/recommend-course'), { params })) ??
    []
  // Filters and maps in one step: a course "1" and a subject "2" give ["2"].
  const ids = cards.flatMap(({ id, businessType }) => (businessType === SUBJECT ? id : []))
  // Without subjects there is nothing to ask, which saves the second request.
  if (!ids.length) return cards
  // Ids go out as one text, "2,7". On failure the empty list leaves byId empty, so the cards come
  // back as they were and only a warning tells of it.
  const times = await getSubjectTimeIdsApi({ ids: ids.join() }).catch((failure: unknown) => {
    console.warn('time of subjects', failure)
    return []
  })
  // If an id is answered twice, the later time wins.
  const byId = new Map(times.map(({ id, courseTime }) => [id, courseTime]))
  // Asks has, not whether the time is truthy, so an answered time of 0 still replaces the card's
  // own. Cards that get a time are copied, not changed, and the order stays that of the first
  // answer.
  return cards.map((card) => (byId.has(card.id) ? { ...card, courseTime: byId.get(card.id) } : card))
}
export const allCourseCategoryApi = asks<CategoryNode[]>(
  'course-study/course-category/front/table-category',
  'course-study/front/guest/course-category/table-category',
)

// Lives of this service, and two questions to the other one
export const courseFindGenseeById = asks('course-study/gensee/front/find-by-ids')
export const genseeHistoryCountByIdsApi = asks('course-study/gensee/history-count-by-ids')
/**
 * The guest path is not the member path with a prefix: it has no gensee step before
 * get-gensee-schedule. Both must be written out.
 */
export const getBranchGenseeSchedulesPageListApi = asks<ListPage<LiveRow>>(
  'course-study/resource-pool/gensee/get-gensee-schedule/pageList',
  'course-study/front/guest/resource-pool/get-gensee-schedule/pageList',
)
/** Which live is meant stands in the address too: the live's own page names it there alone. */
const subscribes = (path: string) => (live: object) =>
  http.post(servicePath(`course-study/gensee-student/${path}`), live, { params: live })
/**
 * The whole object is sent twice, as body and as params, so it should hold no more than the
 * address can carry.
 */
export const genseeSubApi = subscribes('sub')
export const cancelGenseeSubApi = subscribes('cancelSub')
/**
 * Sends its argument as the body of a POST, while genseeHistoryCountByIdsApi sends it as params of
 * a GET.
 */
export const vhallHistoryCountByIdsApi = tells('mix-biz/new/history-count-by-ids')

// Learning packages
export const learningPackageListApi = asks<ListPage<{ id: string; name: string; status: number }>>(
  'course-study/study-push/front/page-record',
)
export const learningPackageTaskProgressApi = tells('course-study/study-push/front/task-progress')
/**
 * Takes the bare id, which becomes part of the path and so goes through idPath first.
 */
export const deleteLearningPackageApi = (id: string): Promise<unknown> =>
  http.delete(servicePath(`course-study/study-push/front/${idPath(id)}`))

// The service offers these, too; no page asks for them yet.

export const getCourseListApi = getCourseList

export const getSubjectListApi = asks<ListPage<StudyRecord>>('course-study/subject/front')

// Course categories
export const getCategoryFirstApi = asks<CategoryNode[]>('course-study/course-category/front/first')

export const getCategoryChildrenApi = asks<CategoryNode[]>('course-study/course-category/front/children')

export const getCategoryhierarchyApi = asks('course-study/course-category/hierarchy')

export const getGenseeSchedulesApi = asks('course-study/gensee-student/get-gensee-schedule')

export const getBranchGenseeSchedulesApi = asks('course-study/resource-pool/gensee/get-gensee-schedule')

export const getBranchGenseeHotApi = asks('course-study/resource-pool/gensee/get-hot-gensees')

export const vhallLiveByIdsApi = asks('mix-biz/new/front/find-by-ids')

/**
 * Also takes a bare id, but wraps it as pushId in the body; the path stays the same for every
 * package.
 */
export const cancelLearningPackageApi = (pushId: string): Promise<unknown> =>
  http.post(servicePath('course-study/study-push/front/unpublic'), { pushId })
