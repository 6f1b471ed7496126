import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import type { OpenLive, OpenResearch } from '@/contracts/activity'
import type { OpenCourse } from '@/contracts/courseActions'
import type { BeforeExamRequest } from '@/contracts/exam'
import { openPage } from './navigation'

/** What a caller may say besides the id. */
interface Things {
  course: Omit<OpenCourse, 'courseId'>
  subject: { homeConfigId?: string }
  exam: Omit<BeforeExamRequest, 'id'>
  live: Omit<OpenLive, 'id'>
  survey: Omit<OpenResearch, 'researchQuestionaryId'>
  class: { branchId?: string; homeConfigId?: string }
  knowledge: { homeConfigId?: string }
  article: object
  /** `type`: 2 and 3 as the community numbers its questions and articles. */
  question: { type: number | string }
  competition: { homeConfigId?: string }
  activity: object
}
export type ThingKind = keyof Things

const OPENERS: { [K in ThingKind]: (id: string, more: Partial<Things[K]>) => Promise<unknown> } = {
  course: (courseId, more) => dispatch('validateCourseInfo', { courseId, ...more }),
  subject: (id, query) => openPage({ path: `/study/subject/detail/${id}`, query }),
  exam: (id, more) => dispatch('before_exam', { id, ...more }),
  live: (id, more) => dispatch('goGenseeInspect', { id, ...more }),
  survey: (researchQuestionaryId, more) => dispatch('research_activity_access', { researchQuestionaryId, ...more }),
  class: (id, more) => dispatch('before_goto_class', { key: { id }, ...more }),
  knowledge: (id, query) => openPage({ name: 'knowledge-detail-index', params: { id, auditStatus: 1 }, query }),
  async article(id) {
    await dispatch('knowledgeOperation/getArticleDetailData', { id })
    await openPage({ name: 'artical-detail', params: { id } })
  },
  question: (id, { type }) => openPage({ name: 'qDetails', params: { id, type } }),
  competition: (id, query) => openPage({ path: `/match/detail/${id}`, query }),
  async activity(ids) {
    const [activity] = await dispatch('getExternalActivityIds', { ids })
    if (activity) await dispatch('gotoEexternalActivity', { isOutSubject: 1, subjectType: 3, ...activity })
  },
}

/**
 * Opens what a record points to, or tells the member why not. Each service numbers the kinds in its own way: turn its
 * number into one of these words, and nothing else.
 */
export async function openThing<K extends ThingKind>(kind: K, id: string, more: Partial<Things[K]> = {}): Promise<void> {
  try {
    await OPENERS[kind](id, more)
  } catch (failure) {
    console.warn('open', kind, failure)
    showFailure(failure)
  }
}
