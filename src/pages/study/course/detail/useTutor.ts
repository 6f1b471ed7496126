/*
 * Links the course with its AI tutor. The tutor's `knowledgeId` is fetched during setup, and stays
 * empty in an open preview or when the course has none. From there two ways lead to the 'aigc'
 * page: `goToAigcPage`, registered in `courseTutors`, only returns the route, while
 * `askCourseGuideQuestion` saves the question and opens the page itself.
 */
import { onScopeDispose, ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { courseTutors } from '@/common/navigation/courseTutors'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CoursePageExposed } from '@/contracts/course'
import type { NativePlayerEvent } from '@/contracts/players'
import type { CoursePage } from './coursePage'

const VIDEO = 6
/** Goes up with every question that is handed over, for as long as the app runs. */
let cid = 0

/** The AI tutor that belongs to the course, and what it is asked from the video. */
export function useTutor({ courseId, player, isOpenPreview }: CoursePage) {
  const study = useStudyStore()
  const knowledgeId = ref('')
  if (!isOpenPreview)
    quietly(
      'tutor',
      dispatch('getCourseAi', courseId).then((course) => void (knowledgeId.value = course?.knowledgeId ?? '')),
    )

  const second = () => (study.activeSectionData.sectionType === VIDEO ? player.value?.currentTime : undefined)
  // A function rather than a constant: each call takes the next `cid` and reads the section and
  // tutor that are current at that moment.
  const common = () => ({
    attachmentId: study.activeSectionData.attachmentId,
    courseId,
    knowledgeId: knowledgeId.value,
    fromCourseGuide: 1 as const,
    cid: ++cid,
  })

  const isLeft = useLeft()
  const goToAigcPage: CoursePageExposed['goToAigcPage'] = () => {
    if (isLeft() || !knowledgeId.value) return false
    const askTime = second()
    // Compared with `undefined` because second 0 is a valid time and has to be passed on.
    return { name: 'aigc', query: { ...common(), ...(askTime !== undefined && { askTime, isVideo: 1 }) } }
  }

  courseTutors.add(goToAigcPage)
  // The set outlives the page, so the entry has to go when the page's scope ends.
  onScopeDispose(() => courseTutors.delete(goToAigcPage))

  /** `fromGuide`: the document guide asks, which keeps its questions itself. */
  function askCourseGuideQuestion({ content = '', id, askTime }: Partial<NativePlayerEvent>, fromGuide = false): void {
    const { attachmentId, sectionType } = study.activeSectionData
    // A question with an `id` keeps the time it came with. Asked at second 42 of a video without
    // an `id`, it gets `askTime` 42 and is saved without a `questionId`; with an `id` and
    // `askTime` 10, both are sent as given.
    const now = id ? undefined : second()
    const question = { content: encodeURIComponent(content), askTime: now ?? askTime, attachmentId, courseId }
    if (!fromGuide)
      quietly(
        'question',
        dispatch('saveBarrageQuestionApi', { ...question, ...(now === undefined && { questionId: id }) }),
      )
    const query = {
      ...common(),
      ...question,
      ...(sectionType === VIDEO && { isVideo: 1 }),
      ...(!fromGuide && { isAddOne: 1 }),
      askId: Math.floor(Math.random() * 1e9),
    }
    quietly('tutor', openPage({ name: 'aigc', query, params: { isHandedOver: true } }))
  }
  return { knowledgeId, askCourseGuideQuestion }
}
