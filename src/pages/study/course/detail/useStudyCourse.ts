import { promiseTimeout } from '@vueuse/core'
import { computed, provide, reactive, shallowRef, watch } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { useAnswer } from '@/common/answer/useAnswer'
import { masked } from '@/common/feedback/masked'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { findSection, isFinished } from '@/components/study/rules/sections'
import type { CourseSection } from '@/contracts/course'
import type { CourseBusMessage } from '@/contracts/players'
import ChapterCatalog from '../components/ChapterCatalog.vue'
import type { Popups } from '../components/CoursePopups.vue'
import { makeCourseBus } from './courseBus'
import { useCoursePage, type CourseForm } from './coursePage'
import { useCourseDownloads } from './downloads/useCourseDownloads'
import { useDocumentProgress } from './guards/useDocumentProgress'
import { useNativeReading } from './guards/useNativeReading'
import { useOutsideProgress } from './guards/useOutsideProgress'
import { useStudyGuards } from './guards/useStudyGuards'
import { useStudyLog } from './guards/useStudyLog'
import { useMovingOn } from './movingOn/useMovingOn'
import { useDocuments } from './sections/useDocuments'
import { useLinks } from './sections/useLinks'
import { useSections } from './sections/useSections'
import { whenSupervised } from './supervise/whenSupervised'
import { usePrice } from './usePrice'
import { useCourseVisit } from './visit/useCourseVisit'

/** The course page put together: each part looks after one thing. */
export function useStudyCourse(form?: CourseForm) {
  const page = useCoursePage(form)
  const { state } = page
  /** Only what plays has stretches to show, and seconds to note. */
  const isPlaying = computed(() => ['c-video', 'c-audio'].includes(state.activePlayer))
  const study = useStudyStore()
  const players = usePlayersStore()
  const courseBus = makeCourseBus()
  /** What lies over the page. */
  const popups = reactive<Popups>({ score: false, download: false, rule: false, share: false, fee: false })

  const progress = useDocumentProgress(page)
  const readNatively = useNativeReading(progress)
  const outside = useOutsideProgress(page)
  const downloads = useCourseDownloads(page)
  const { isOn: isSupervised, supervision, loadSupervision, around } = whenSupervised(page)
  const log = around(useStudyLog(page))
  const guards = useStudyGuards(page, progress)
  const price = usePrice(page)

  const visit = useCourseVisit(page, {
    refreshPriceInfo: price.refreshPriceInfo,
    openSocket: async () => {
      if (!page.isPreview) await guards.setsocketIo()
    },
    prepare() {
      downloads.setDownloadInfo()
      outside.enter()
    },
    rest() {
      movingOn.close()
      outside.leave()
    },
    reload: () => {
      answer.data.value = undefined
      return answer.load()
    },
  })
  /** What was loaded as a trial counts from here on. */
  async function goOnBought(): Promise<void> {
    await visit.retry()
    if (isPlaying.value) playerLoadeddata()
  }
  // Bought here, or together with what it belongs to.
  bus.on('goodsPaid', () => {
    if (!state.canPlay && study.courseInfo.id === page.courseId) quietly('price', goOnBought())
  })
  const { toPDF, toEpub } = useDocuments(page, readNatively, downloads)
  const { beginLearning, onSwitchVideoAndAudio } = useSections(page, {
    toPDF,
    toEpub,
    openLink: useLinks(page, progress, readNatively, outside),
    log,
    whenPlayers: visit.whenPlayers,
  })
  const movingOn = useMovingOn(page, { courseBus, beginLearning, guards, log, isRating: () => popups.score })

  const answer = useAnswer(() => Promise.all([visit.load(), loadSupervision()]).then(([course]) => course), {
    // What plays on in the phone's small window goes on here.
    again: (): unknown => players.isVideoPip || page.params.value.appFrom === 'pip' || answer.load(),
  })

  /** A learner who has registered and owes nothing is watched over from the first second. */
  function whenMediaRuns(): void {
    supervision.value?.whenPlays()
    if (log.mayStudy() && study.course.isRegisterCourse) guards.watchLearner()
  }
  function playerLoadeddata(): void {
    if (!log.mayStudy()) return
    if (!study.course.isRegisterCourse) return void (isSupervised && registerCourse(true))
    guards.watchLearner()
    quietly('study log', log.restartLog())
  }
  const registerCourse = (opensLog: boolean) =>
    quietly('registration', log.registerCourse(opensLog).then(whenMediaRuns))
  async function goOnAfterEnd(): Promise<void> {
    if (!supervision.value || (await supervision.value.hasPassedAll())) movingOn.playerEnded()
  }
  const playerEnded = () => quietly('end of the section', goOnAfterEnd())

  // With each commit that the service accepts the catalogue shows how far the member is.
  watch(
    () => players.prevCompletedLocation,
    () => {
      if (isPlaying.value && !isFinished(study.activeSectionData)) quietly('progress', dispatch('updateCourseProgress'))
    },
  )

  /** The way on stands where the picture was, and the catalogue shows what it has counted: its last seconds are told first. */
  async function closePicture(): Promise<void> {
    state.activePlayer = 'c-default'
    if (page.isPreview) return
    await promiseTimeout(500)
    await dispatch('updateCourseProgress').catch((failure: unknown) => console.warn('progress', failure))
  }

  /** The button over the cover. A section that failed is opened once more. */
  async function goOn(next?: CourseSection): Promise<void> {
    if (state.multipleClient) {
      state.multipleClient = false
      quietly('study socket', guards.setsocketIo())
    }
    const place = findSection(
      study.courseChapters,
      (state.hasFailed && study.activeSection) || next?.resourceId || study.activeSection,
    )
    if (!place) return showFeeModal()
    const mayOpen = state.canPlay || state.canTry || place.section.isTrialWatch
    await (mayOpen ? beginLearning : showFeeModal)(null, place.chapter, place.section, true)
  }

  // A native player takes its own buttons away meanwhile.
  watch(
    () => Object.values(popups).includes(true),
    (isCovered) => page.player.value?.controlButtonClick?.(isCovered),
  )

  const isLeft = useLeft()
  async function findPrice(): Promise<void> {
    await visit.whenAsked()
    if (!price.isKnown()) await visit.retry()
  }
  /** While the price is on its way a tap waits for it, and opens what it was meant for if there is nothing to pay. */
  async function showFeeModal(...tapped: Parameters<typeof beginLearning> | []): Promise<void> {
    if (!price.isKnown()) await masked(findPrice)
    popups.fee = price.isKnown() && !state.canPlay && !isLeft()
    if (state.canPlay && tapped.length && !isLeft()) await beginLearning(...tapped)
  }

  /** The player asks for notes at these seconds. */
  const noteRequests = shallowRef<{ addNote: boolean; currentTime?: number }[]>([])
  function onPlayerMessage(message: CourseBusMessage): void {
    if (message.type === 'playSection')
      quietly('next section', message.value === 'current' ? movingOn.toPlayAgain() : movingOn.toPlayNext())
    else if (message.type === 'openShareModal') popups.share = !popups.score && !popups.download
    else if (message.type === 'startPip' || message.type === 'exitPip')
      players.SET_VIDEO_PIP_STATE(message.type === 'startPip')
    else if (message.type === 'addNote') noteRequests.value = [...noteRequests.value, message.value]
  }
  courseBus.on('toParentEvent', onPlayerMessage)
  provide('courseBus', courseBus)
  provide('needPay', () => !state.canPlay)
  // Asked for from a video that fills the screen.
  provide('needSwitchVertical', () => popups.share)
  provide('chapterCatalog', ChapterCatalog)

  return {
    page,
    isPlaying,
    answer,
    popups,
    downloads,
    outside,
    guards,
    movingOn,
    supervision,
    beginLearning,
    onSwitchVideoAndAudio,
    whenMediaRuns,
    playerLoadeddata,
    playerEnded,
    registerCourse,
    goOn,
    isPriced: price.isKnown,
    closePicture,
    showFeeModal,
    noteRequests,
  }
}
