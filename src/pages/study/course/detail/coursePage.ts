import { computed, reactive, shallowRef, type ComputedRef } from 'vue'
import { usePageParams } from '@/common/navigation/pageParams'
import { ifOpenPreview } from '@/common/settings/addresses'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { CourseVideoCalls } from '@/components/study/CourseVideo/section.types'
import type { CourseSection } from '@/contracts/course'
import type { VideoSource } from '@/contracts/players'
import type { CourseFaces } from './face-verification/courseFaces'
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
  /** The subject is supervised. */
  isSupervise: string | boolean
  knowledgePaymentEnable: boolean
  /** A file of the course to open at once, and where. */
  attachmentId: string
  startPosition: string | number
  jumpFrom: 'homeFixedPop'
  /** "pip": the phone's small window leads back. */
  appFrom: string
}

/** How a page differs from the one on which members study. */
export interface CourseForm {
  /** Its component, as kept pages are named, and its route. */
  pageName?: string
  routeName?: string
  /** Without what a company adds around the study: price, dialogs at the end of a section, the report of the visit. */
  isPlain?: boolean
  /** In the phone's app it asks whether an unfinished section is played once more. */
  asksAgain?: boolean
  /** It is looked at, not studied: every section opens, and nothing is registered, counted or reported. */
  isPreview?: boolean
  /** Told to the viewers: "outDetail" starts media by itself and commits without the course's own rule. */
  frompage?: 'outDetail'
  courseId?: string
  /** The company whose rules hold; else the member's own. */
  orgId?: string
  /** For whom the service is asked. */
  asked?: { isPerview?: true; resourcesPlat?: true }
}

/** What the player area shows; empty while one section makes room for the next. */
export type ActivePlayer = '' | 'c-default' | 'c-video' | 'c-audio' | 'c-image'

/** Whatever plays or shows a section; each kind offers its part of it. */
export type SectionCalls = Partial<CourseVideoCalls> & { closeGallery?: () => void }

/** The state that the parts of the course page share. */
export function useCoursePage({
  pageName = 'StudyCourse',
  routeName = 'course-detail-index',
  isPlain = false,
  courseId,
  ...form
}: CourseForm = {}) {
  const params = usePageParams<CourseParams>() as ComputedRef<Partial<CourseParams> & { id: string }>
  const { sourceId, subjectId = '' } = params.value
  return {
    params,
    pageName,
    routeName,
    isPlain,
    ...form,
    /** Nobody is signed in, and whatever needs no member is open. */
    isForGuests: Boolean(form.isPreview) && !useLoginStore().isLogin,
    /** The kept page never changes its course: another one is another page. */
    courseId: courseId ?? params.value.id,
    /** The subject that the course is studied in. */
    subjectId: sourceId || subjectId,
    /** A guest looks around; fixed for the visit. */
    isOpenPreview: !isPlain && ifOpenPreview('course'),
    /** What `getCourseInfo` and `registerStudy` are told. */
    source: computed(() => {
      const { type, isRequired, sourceId: from } = params.value
      return { courseId: courseId ?? params.value.id, type, isRequired, sourceId: from }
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
      /** The company checks faces while the video plays. */
      faces: undefined as CourseFaces | undefined,
      /** The section could not be opened. */
      hasFailed: false,
      /** The price check allows studying. */
      canPlay: false,
      /** They came to try the course; what it belongs to must still be bought. */
      canTry: false,
      /** The member studies on another device. */
      multipleClient: false,
    }),
  }
}
export type CoursePage = ReturnType<typeof useCoursePage>
