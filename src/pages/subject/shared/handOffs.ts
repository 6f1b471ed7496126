import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { reportOpened } from '@/components/study/learned/reportOpened'
import { openAiPractice } from '@/components/study/practice/openAiPractice'
import type { SubjectSection } from '@/contracts/subject'

export const LINK = 3
export const HOMEWORK = 8
export const EXAM = 9
export const COURSE = 10
export const CLASSES = 11
export const SURVEY = 12
export const ASSESSMENT = 13
export const LIVE = 14
export const OTHER_LIVE = 17
export const PRACTICE = 18

/** What the subject's page was opened with, when it was for one of its courses. */
export interface CourseWish {
  courseId?: string
  attachmentId?: string
  attachmentType?: string
  startPosition?: string
}

interface HandOffs {
  subjectId: string
  wish: () => CourseWish
  isSupervise: () => boolean
  /** The section takes the place of the page in front: Back from it leads to the subject. */
  isReplace?: boolean
  /** The member has been at this exam: what they did there comes first. `userPassStatus` 0: passed for good. */
  showRecords: (section: SubjectSection, userPassStatus: number) => void
  /** Chapters and progress anew. */
  refresh: () => Promise<unknown>
}

/** Links and live rooms count as finished once they are opened. */
export const getUrlStatus = reportOpened

/** Opens a section where it belongs. The subject stays behind it in the history: the member comes back to it. */
export function makeHandOffs({ subjectId, wish, isSupervise, isReplace = false, showRecords, refresh }: HandOffs) {
  bus.on('openedSectionTold', () => quietly('opened section', refresh()))
  const inPlace = isReplace && { notAddHistoryRecord: true }
  async function linkCourse({ resourceId, required }: SubjectSection, isTrial: boolean): Promise<void> {
    const sourceCourseOptions = wish()
    void basePointNetRequest({ action_type: 'view', business_type: 'course', itemid: subjectId })
    await openThing('course', resourceId, {
      type: 6,
      isRequired: required,
      entrance: 10,
      sourceId: subjectId,
      isSupervise: isSupervise(),
      isCoursePreview: isTrial,
      knowledgePaymentEnable: useSysStore().payConfigIsOpen,
      ...inPlace,
      ...(sourceCourseOptions.courseId && { sourceCourseOptions, notAddHistoryRecord: true }),
    })
  }

  async function linkExam(section: SubjectSection): Promise<void> {
    const { resourceId, progress, isOverByPassExam, passStatus } = section
    const state = progress?.finishStatus ?? 0
    if (state >= 1 && state <= 7) showRecords(section, isOverByPassExam && passStatus ? 0 : 1)
    else await openThing('exam', resourceId, { type: 'course/subject', sectionId: '', ...inPlace })
  }

  /** A room that refuses the member was not attended. */
  async function linkLive({ id, resourceId, sectionType, courseId }: SubjectSection): Promise<void> {
    void basePointNetRequest({ action_type: 'view', business_type: 'live', itemid: resourceId })
    if (await openThing('live', resourceId, { newliveType: sectionType, type: 6, businessId: courseId, isReplace }))
      await getUrlStatus(id)
  }

  /** Both at once: a browser opens a new tab only right after the tap. */
  async function outBack({ id, url, name }: SubjectSection): Promise<void> {
    if (!url) throw new Error(`the link ${id} has no address`)
    await Promise.all([dispatch('jumpToUrl', { url, title: name }), getUrlStatus(id)])
    await refresh()
  }

  const openers: Partial<Record<number, (section: SubjectSection, isTrial: boolean) => Promise<unknown>>> = {
    [LINK]: outBack,
    [HOMEWORK]: ({ resourceId }) =>
      openPage(
        { path: `/workDetails/null/${resourceId}`, query: { memberId: root.global.currentUser?.id ?? '' } },
        { replace: isReplace },
      ),
    [EXAM]: linkExam,
    [COURSE]: linkCourse,
    [CLASSES]: ({ resourceId }) =>
      openPage({ path: '/activity/classes/list', query: { from: 'course', ftwofId: resourceId } }),
    [SURVEY]: ({ resourceId, courseId }) => openThing('assessment', resourceId, { businessId: courseId, ...inPlace }),
    [ASSESSMENT]: ({ resourceId, courseId }) =>
      openThing('assessment', resourceId, { businessId: courseId, type: 'subject', ...inPlace }),
    [LIVE]: linkLive,
    [OTHER_LIVE]: linkLive,
    [PRACTICE]: ({ resourceId }) => openAiPractice(resourceId, 'subject', isReplace),
  }
  return async function toDetail(section: SubjectSection, isTrial = false): Promise<void> {
    await openers[section.sectionType]?.(section, isTrial)
  }
}
