import { onScopeDispose } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { useStudyStore } from '@/common/stores/study/study.store'
import { listeningCourse, type ListeningCourse } from '@/components/study/broadcast/listeningCourse'
import type { CourseSection } from '@/contracts/course'
import ChapterCatalog from '../../components/ChapterCatalog.vue'
import { hasListeningForm, listenable } from '../../components/listening'
import type { CoursePage } from '../coursePage'
import { hasFaceChecks } from '../face-verification/courseFaces'
import type { StudyLog } from '../guards/useStudyLog'
import { heldBackBy } from '../sections/order'
import { findSound } from './findSound'

/** The way from a section to the page that plays the whole course as sound. This page stays open beneath it. */
export function useListeningForm(page: CoursePage, log: StudyLog, whenPlayers: () => Promise<unknown>) {
  const { state, courseId, player, params, isOpenPreview, isForGuests, isPreview, frompage } = page
  const study = useStudyStore()
  /** Somebody checks there that the member watches. */
  const isSupervised = String(params.value.isSupervise) === 'true'

  const course: ListeningCourse = {
    courseId, frompage,
    preview: Boolean(isPreview),
    catalogue: ChapterCatalog,
    isOpen: () => study.courseInfo.id === courseId && (state.canPlay || Boolean(isPreview)) && !state.multipleClient && !isOpenPreview && !isForGuests && !isSupervised && !study.trialWatchInfo.isCanPreview,
    hasFaceChecks,
    chapters: (exerciseMap) => listenable(study.courseChapters, { courseFaceOpen: hasFaceChecks(), exerciseMap }),
    heldBackBy(section) {
      const chapter = study.courseChapters.find(({ id }) => id === section.chapterId)
      return chapter && heldBackBy(study.courseInfo, study.courseChapters, chapter, section)
    },
    findSound: (section) => findSound(section, courseId, whenPlayers()),
    register: () => log.registerCourse(false),
    rest() {
      const place = player.value?.getVideoCurrentTime?.()
      if (place && state.selectedSection) state.selectedSection.lessonLocation = Math.floor(Number(place))
      state.activePlayer = 'c-default'
    },
  }
  onScopeDispose(() => { if (listeningCourse.value === course) listeningCourse.value = undefined })

  const hasReadOut = () => study.courseChapters.some(({ courseChapterSections }) => courseChapterSections.some(({ convertFileId }) => convertFileId))
  let isOpening = false

  return {
    /** The section can be heard as one of many. */
    hasConvert: (section: CourseSection | undefined): section is CourseSection => Boolean(section) && course.isOpen() && hasListeningForm(section!, hasReadOut(), hasFaceChecks()),
    async toBroast({ id: sectionId }: CourseSection): Promise<void> {
      if (isOpening) return
      isOpening = true
      const from = currentPage()
      try {
        if (!study.course.isRegisterCourse) await masked(course.register)
        // The member has gone on meanwhile.
        if (currentPage() !== from) return
        listeningCourse.value = course
        await openPage({ name: 'broast-list', params: { courseId }, query: { sectionId, courseFaceOpen: Number(hasFaceChecks()) } })
      } catch (failure) {
        showFailure(failure)
      } finally {
        isOpening = false
      }
    },
  }
}
export type ListeningForm = ReturnType<typeof useListeningForm>
