import { onScopeDispose, reactive } from 'vue'
import { bus } from '@/common/bus'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { currentPage, goBack } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
import { whenRules } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { connectStudySocket, showCountDown } from '@/components/study/rules/oneClientRule'
import { useHangLessonsTimer } from '@/components/study/rules/useHangLessonsTimer'
import { tellPhone } from '../tellPhone'
import type { CoursePage } from '../coursePage'
import type { DocumentProgress } from './useDocumentProgress'

/** Where the way back to the course ends: the pages of courses, and papers that mustn't be left half-done. */
const STOPS = [
  'study/course/detail',
  'study/course/out-resource',
  'preview/course/detail',
  'activity/exam',
  'activity/research',
  'workDetails',
]
const STEP = 600
/** Document, link, e-book: what the phone shows in a viewer of its own. */
const IN_VIEWERS = [1, 3, 7]

/** One device at a time, and nobody's video plays for an empty room. */
export function useStudyGuards({ state, player, courseId }: CoursePage, progress: DocumentProgress) {
  const players = usePlayersStore()
  const host = reactive({ count: 5, timerCount: undefined as ReturnType<typeof setTimeout> | undefined })
  const idle = useHangLessonsTimer({
    type: () => (state.activePlayer === 'c-audio' ? 'audio' : 'video'),
    onTimeout: () => player.value?.timeout?.(),
  })

  /** The company's rule may come after a page that was opened by its address. */
  const watchLearner = () =>
    quietly(
      'idle rule',
      whenRules().then(() => player.value && idle.start()),
    )

  let walking: ReturnType<typeof setInterval> | undefined
  const stopWalking = () => clearInterval(walking)
  /** A page that was opened over the course closes first. */
  function walkBack(): void {
    stopWalking()
    walking = setInterval(() => {
      const hasArrived =
        STOPS.some((stop) => currentPage().path.includes(stop)) || !useLoginStore().isLogin || players.isVideoPip
      if (hasArrived || !(history.state as { back?: unknown } | null)?.back) return stopWalking()
      goBack()
    }, STEP)
  }

  function handleAntiBrushingCourse(): void {
    // The socket tells it, and so does the refusal of the next commit.
    if (state.multipleClient && state.activePlayer === 'c-default' && !players.useNativeOpenFlag) return
    player.value?.closeFaceModal?.()
    walkBack()
    player.value?.closeGallery?.()
    if (players.useNativeOpenFlag && IN_VIEWERS.includes(Number(state.selectedSection?.sectionType))) {
      tellPhone('colseNativePage')
      quietly('reading', progress.end())
      players.SET_USENATIVEOPENFLAG(false)
    }
    player.value?.showTipInPip?.(2)
    state.multipleClient = true
    state.activePlayer = 'c-default'
    toast(t('mrl.103333'), { duration: 1000 })
    idle.stop()
  }
  // Other courses may wait behind this one.
  bus.on('antiBrushingCourse', () => useStudyStore().courseInfo.id === courseId && handleAntiBrushingCourse())
  onScopeDispose(stopWalking)

  const setsocketIo = () =>
    connectStudySocket(
      {
        otherClientStudy() {
          player.value?.closeFaceModal?.()
          toast(t('mrl.103334'), { duration: 500 })
        },
        multipleClientStudy: handleAntiBrushingCourse,
        studyCountOver() {
          player.value?.closeFaceModal?.()
          quietly(
            'too many study',
            showCountDown(host).then((isHere) => (isHere ? goBack() : undefined)),
          )
        },
      },
      true,
    )

  return { setsocketIo, watchLearner, stopWatching: idle.stop, resetIdle: idle.reset }
}
export type StudyGuards = ReturnType<typeof useStudyGuards>
