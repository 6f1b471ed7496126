import type { InteractiveExercise } from '@/contracts/course'

/** Seconds before a question in which the player announces it. */
const NOTICE = 5
/** Time updates of a busy phone may lie this many seconds of the video apart, though it simply plays. */
const LATE = 5

export interface QuizState {
  /** Second of the last check; nothing before the first. */
  lastTime?: number
  /** A question was just left: none comes until play has once been away from all of them. */
  isJumpInteract: boolean
}
interface Rules {
  isAnswered: (exercise: InteractiveExercise) => boolean
  /** It can't be left out, also not by a jump over it. */
  isDue: (exercise: InteractiveExercise) => boolean
}

/** What comes at this second: the place of a question that opens, the notice that one is near, or nothing. */
export function checkQuiz(
  exercises: readonly InteractiveExercise[],
  second: number,
  state: QuizState,
  { isAnswered, isDue }: Rules,
): number | 'tip' | undefined {
  const from = state.lastTime
  state.lastTime = second
  for (const [place, exercise] of exercises.entries()) {
    if (isAnswered(exercise)) continue
    const ahead = exercise.timeStart - second
    const wasPlayedOver =
      ahead < 0 && from !== undefined && from < Math.floor(exercise.timeStart) && second - from <= LATE
    const isHere = (ahead >= 0 && ahead < 1) || wasPlayedOver || (ahead < 0 && isDue(exercise))
    if (isHere && !state.isJumpInteract) return place
    if (ahead > 0 && ahead <= NOTICE) return state.isJumpInteract ? undefined : 'tip'
  }
  state.isJumpInteract = false
  return undefined
}
