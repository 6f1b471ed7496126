import { computed, reactive, shallowRef, type ComputedRef } from 'vue'
import { usePageParams } from '@/common/navigation/pageParams'
import { ifOpenPreview } from '@/common/settings/addresses'
import type { CourseVideoCalls } from '@/components/study/CourseVideo/section.types'
import type { CourseSection } from '@/contracts/course'
import type { VideoSource } from '@/contracts/players'
import { emptyOptions } from './sections/playOptions'

/** What the page was opened with; numbers and flags come back from the address as text. */
export interface CourseParams {
  id: string
  /** Kind of the source: 6 a subject, 3 a position, 2 and 8 a learning package. */
  type: string | number
  isRequired: string | number
  sourceId: string
  subjectId: string
  classId: string
  homeConfigId: string
  entrance: string | number
  isCoursePreview: string | boolean
  knowledgePaymentEnable: boolean
  /** A file of the course to open at once, and where. */
  attachmentId: string
  startPosition: string | number
}

/** What the player area shows; empty while one section makes room for the next. */
export type ActivePlayer = '' | 'c-default' | 'c-video' | 'c-audio' | 'c-image'

/** Whatever plays or shows a section; each kind offers its part of it. */
export type SectionCalls = Partial<CourseVideoCalls> & { closeGallery?: () => void }

/** The state that the parts of the course page share. */
export function useCoursePage() {
  const params = usePageParams<CourseParams>() as ComputedRef<Partial<CourseParams> & { id: string }>
  const { sourceId, subjectId = '' } = params.value
  return {
    params,
    /** The kept page never changes its course: another one is another page. */
    courseId: params.value.id,
    /** The subject that the course is studied in. */
    subjectId: sourceId || subjectId,
    /** A guest looks around; fixed for the visit. */
    isOpenPreview: ifOpenPreview('course'),
    /** What `getCourseInfo` and `registerStudy` are told. */
    source: computed(() => {
      const { type, isRequired, sourceId: from } = params.value
      return { courseId: params.value.id, type, isRequired, sourceId: from }
    }),
    player: shallowRef<SectionCalls | null>(null),
    /** Since when the member has studied here, for the report of the visit. */
    stay: { since: Date.now() },
    state: reactive({
      activePlayer: 'c-default' as ActivePlayer,
      options: emptyOptions(),
      selectedSection: undefined as CourseSection | undefined,
      /** Renditions of the video in hand, and the one that is sound alone. */
      videoItem: undefined as VideoSource[] | undefined,
      audioItem: undefined as VideoSource | undefined,
      /** The section could not be opened. */
      hasFailed: false,
      /** The price check allows studying. */
      canPlay: false,
      /** The member studies on another device. */
      multipleClient: false,
    }),
  }
}
export type CoursePage = ReturnType<typeof useCoursePage>
