import { computed, nextTick, onBeforeUnmount, reactive, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { isFinished } from '@/components/study/rules/sections'
import type { InteractiveExercise } from '@/contracts/course'
import type { GuideHost } from './guide.types'
import { checkQuiz, type QuizState } from './quizCheck'

/** After a question was left, players still report for a moment from where they were. */
const SETTLE = 1000

/** The questions of a video: at their second it stops, and goes on once they are answered. */
export function useQuiz({ section, player, finishStatus, isPreview, isFullscreen }: GuideHost) {
  const exercises = computed(() => section().exercise ?? [])
  const isDone = () => isFinished({ finishStatus: finishStatus() })
  /** Also between named stretches. */
  const maySkip = () => isDone() || isPreview() || exercises.value[0]?.skipStatus === 0

  const state = reactive({
    showTestPage: false,
    interactiveIndex: -1,
    interactiveData: undefined as InteractiveExercise | undefined,
  })
  const check: QuizState = { isJumpInteract: false }
  let lastCloseTime = 0

  /** Seconds of the questions answered in this visit, and in earlier ones. */
  const answered = new Set<number>()
  const earlier = reactive(new Set<number>())
  let isEarlierKnown = false
  async function findEarlier(): Promise<void> {
    const { exerciseCount, initSectionId, id = '' } = section()
    if (isPreview() || !exerciseCount) return
    for (const { timeStart, answerStatus } of await dispatch('getMyExercise', initSectionId ?? id))
      if (answerStatus === 0 || answerStatus === 1) earlier.add(Number(timeStart))
  }
  /** Without them all are asked. */
  const whenEarlier = findEarlier()
    .catch((failure: unknown) => console.warn('earlier answers', failure))
    .finally(() => (isEarlierKnown = true))

  /** In a finished video the company may want them asked anew each time. */
  const isAnswered = ({ timeStart }: InteractiveExercise) =>
    answered.has(timeStart) || (!isDone() && earlier.has(timeStart))
  const mustAnswer = ({ skipStatus }: InteractiveExercise) => !maySkip() && skipStatus !== 0

  function open(place: number): void {
    Object.assign(state, { showTestPage: true, interactiveIndex: place, interactiveData: exercises.value[place] })
    player()?.setVideoPlayerPause()
    // iPhones may fill the screen with the video alone: nothing of the page shows over that.
    if (!isFullscreen()) player()?.exitScreen()
    player()?.showInteractiveQuizzes()
  }
  function close(): void {
    state.showTestPage = false
    check.isJumpInteract = true
    lastCloseTime = Date.now()
  }
  const showAiEnter = (isShown: boolean) => isPreview() || quietly('assistant', dispatch('showAiEnter', isShown))
  watch(
    () => state.showTestPage,
    (isOpen) => {
      showAiEnter(!isOpen)
      player()?.controlButtonClick(isOpen)
      if (!isOpen) player()?.closeInteractiveModal()
    },
  )
  onBeforeUnmount(() => {
    if (state.showTestPage) showAiEnter(true)
  })

  return {
    state,
    maySkip,
    handleInteractiveStudy(second: number): void {
      if (
        !section().exerciseCount ||
        state.showTestPage ||
        second === check.lastTime ||
        Date.now() - lastCloseTime < SETTLE
      )
        return
      if (isDone() && exercises.value[0]?.exitStatus === 0) return
      const next = checkQuiz(exercises.value, second, check, {
        isAnswered,
        isDue: (exercise) => isEarlierKnown && mustAnswer(exercise),
      })
      if (next === 'tip') player()?.showWillEnterInteractiveTip()
      else if (next !== undefined) open(next)
    },
    async wasAnswered(): Promise<boolean> {
      await whenEarlier
      return Boolean(state.interactiveData && isAnswered(state.interactiveData))
    },
    /** The service has the answer. */
    keepAnswer: () => void answered.add(state.interactiveData?.timeStart ?? -1),
    async onSkip(): Promise<void> {
      // One that can't be skipped, and is left all the same, can't be asked any more.
      if (state.interactiveData && mustAnswer(state.interactiveData)) answered.add(state.interactiveData.timeStart)
      close()
      await nextTick()
      player()?.continuePlay()
    },
    toStudyAgain(): void {
      const { interactiveIndex: place, interactiveData } = state
      const before = exercises.value[place - 1]
      answered.delete(interactiveData?.timeStart ?? -1)
      earlier.delete(interactiveData?.timeStart ?? -1)
      close()
      player()?.toSeek(before ? before.timeStart + 1 : 0)
    },
    /** The notice offers to leave the next question out. */
    onSkipOuter: () => void (check.isJumpInteract ||= maySkip()),
  }
}
