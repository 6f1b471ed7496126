import { showFailure } from '@/common/feedback/feedback'
import type { ExternalActivity, OpenBoundResearch, OpenLive, OpenResearch } from '@/contracts/activity'
import type { OpenCourse } from '@/contracts/courseActions'
import type { BeforeExamRequest } from '@/contracts/exam'
import { loadAnew } from './loadAnew'
import { openPage } from './navigation'
import { dispatchHere, stillHere } from './stillHere'

/** What a caller may say besides the id. */
interface Things {
  course: Omit<OpenCourse, 'courseId'>
  subject: { homeConfigId?: string }
  exam: Omit<BeforeExamRequest, 'id'>
  live: Omit<OpenLive, 'id'>
  survey: Omit<OpenResearch, 'researchQuestionaryId'>
  /** A questionnaire that belongs to something. */
  assessment: Omit<OpenBoundResearch, 'id'>
  class: { branchId?: string; homeConfigId?: string; isLecturer?: boolean }
  knowledge: { homeConfigId?: string }
  article: object
  /** `type`: 2 and 3 as the community numbers its questions and articles. */
  question: { type: number | string }
  competition: { homeConfigId?: string }
  /** On another site; its address is asked for where it isn't known. */
  activity: Pick<ExternalActivity, 'url' | 'name'>
}
export type ThingKind = keyof Things

const OPENERS: { [K in ThingKind]: (id: string, more: Partial<Things[K]>) => Promise<unknown> } = {
  course: (courseId, more) => dispatchHere('validateCourseInfo', { courseId, ...more }),
  subject: (id, query) => openPage({ path: `/study/subject/detail/${id}`, query }),
  exam: (id, more) => dispatchHere('before_exam', { id, ...more }),
  live: (id, more) => dispatchHere('goGenseeInspect', { id, ...more }),
  survey: (researchQuestionaryId, more) => dispatchHere('research_activity_access', { researchQuestionaryId, ...more }),
  assessment: (id, { businessId = '', ...more }) => dispatchHere('before_research', { id, businessId, ...more }),
  class: (id, { isLecturer, ...more }) => dispatchHere('before_goto_class', { key: { id, isLecturer }, ...more }),
  knowledge: (id, query) => openPage({ name: 'knowledge-detail-index', params: { id, auditStatus: 1 }, query }),
  async article(id) {
    await stillHere(dispatchHere('knowledgeOperation/getArticleDetailData', { id }))
    await openPage({ name: 'artical-detail', params: { id } })
  },
  question: (id, { type }) => openPage({ name: 'qDetails', params: { id, type } }),
  competition: (id, query) => openPage({ path: `/match/detail/${id}`, query }),
  activity: (id, more) => dispatchHere('gotoEexternalActivity', { id, ...more }),
}

/**
 * Opens what a record points to; false: the member has been told why not. Each service numbers the kinds in its own
 * way: turn its number into one of these words, and nothing else.
 */
export async function openThing<K extends ThingKind>(
  kind: K,
  id: string,
  more: Partial<Things[K]> = {},
): Promise<boolean> {
  try {
    await OPENERS[kind](id, more)
    return true
  } catch (failure) {
    console.warn('open', kind, failure)
    // A service's refusal has to be read.
    if (!(failure instanceof TypeError && loadAnew())) showFailure(failure)
    return false
  }
}
