/*
 * Builds the object through which the listening page works with a course page, and publishes it in
 * the shared `listeningCourse` while this course is the one in the study store. `toBroast`
 * registers the member if need be and then opens the listening page. The other members answer from
 * the store and the page state at the moment they are called, so they follow later changes.
 * Disposal of the page withdraws the object.
 */
import { onScopeDispose, watch } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { listeningCourse, type ListeningCourse } from '@/components/study/broadcast/listeningCourse'
import type { CourseSection } from '@/contracts/course'
import ChapterCatalog from '../../components/ChapterCatalog.vue'
import { hasListeningForm, listenable } from '../../components/listening'
import type { CoursePage } from '../coursePage'
import { hasFaceChecks } from '../face-verification/courseFaces'
import type { StudyLog } from '../guards/useStudyLog'
import { heldBackBy } from '../sections/order'

/** Pages for guests and for other companies play one section at a time. */
const LISTENED_FROM = ['course-detail-index', 'course-detail-preview']

/** The way from a section to the page that plays the whole course as sound. The course stays open beneath it. */
export function useListeningForm(
  { state, courseId, player, params, routeName, isOpenPreview, isPreview }: CoursePage,
  log: StudyLog,
  whenPlayers: () => Promise<unknown>,
): ListeningCourse {
  const study = useStudyStore()
  // The store holds one course at a time, while several course pages may be alive; the id tells
  // whose turn it is.
  const isHere = () => study.courseInfo.id === courseId
  /** Somebody checks there that the member watches. */
  const isSupervised = String(params.value.isSupervise) === 'true'
  // Settled once at setup, unlike the conditions in `isOpen`, which are read anew on each call.
  const isNever = isOpenPreview || isSupervised || !LISTENED_FROM.includes(routeName)
  const hasReadOut = () =>
    study.courseChapters.some(({ courseChapterSections }) =>
      courseChapterSections.some(({ convertFileId }) => convertFileId),
    )
  const { submit: toBroast } = useSubmit(async (section?: Partial<CourseSection>) => {
    try {
      // A registration that fails skips the opening of the page and ends in the message below.
      // `course` is declared further down, which works because this runs only on a call.
      if (!study.course.isRegisterCourse) await askHere(course.register)
      await openPage({
        name: 'broast-list',
        params: { courseId },
        query: { sectionId: section?.id, courseFaceOpen: Number(hasFaceChecks()) },
      })
    } catch (failure) {
      showFailure(failure)
    }
  })

  const course: ListeningCourse = {
    courseId,
    preview: Boolean(isPreview),
    catalogue: ChapterCatalog,
    isOpen: () =>
      !isNever &&
      isHere() &&
      (state.canPlay || Boolean(isPreview)) &&
      !state.multipleClient &&
      !study.trialWatchInfo.isCanPreview,
    hasConvert: (section) =>
      Boolean(section?.id) &&
      course.isOpen() &&
      hasListeningForm(section as CourseSection, hasReadOut(), hasFaceChecks()),
    toBroast,
    hasFaceChecks,
    chapters: (exerciseMap) => listenable(study.courseChapters, { courseFaceOpen: hasFaceChecks(), exerciseMap }),
    heldBackBy(section) {
      const chapter = study.courseChapters.find(({ id }) => id === section.chapterId)
      return chapter && heldBackBy(chapter, section)
    },
    // The search for a sound, and the players it may need, are loaded with the first request for
    // one.
    findSound: async (section) => (await import('./findSound')).findSound(section, courseId, whenPlayers()),
    register: () => log.registerCourse(false),
    rest() {
      // The place has to be read before `activePlayer` changes, as that takes the player off the
      // page. 83.7 is kept as 83; a place of 0 or none leaves the earlier `lessonLocation` as it
      // was.
      const place = player.value?.getVideoCurrentTime?.()
      if (place && state.selectedSection) state.selectedSection.lessonLocation = Math.floor(Number(place))
      state.activePlayer = 'c-default'
    },
  }
  watch(
    isHere,
    (isBack) => {
      // Nothing is cleared when another course comes to the front: its own page replaces the
      // value, and this one puts itself back on return.
      if (isBack) listeningCourse.value = course
    },
    { immediate: true },
  )
  onScopeDispose(() => {
    // Another course page may have published its object since; that one has to stay.
    if (listeningCourse.value === course) listeningCourse.value = undefined
  })
  return course
}
