/*
 * Checks which questions and notices checkQuiz brings for a series of playing seconds. Each row
 * runs through play, which hands one state from second to second, so a result depends on the
 * seconds before it as well as on the rules in its Road.
 */
import { expect, test } from 'vitest'
import type { InteractiveExercise } from '@/contracts/course'
import { checkQuiz, type QuizState } from './quizCheck'

/**
 * The first two lie 3 seconds apart, within the notice time of 5, so the second is already near
 * when the first is left.
 */
const exercises = [100, 103, 200].map((timeStart, n): InteractiveExercise => ({
  id: `e${n}`,
  name: '',
  questionId: `q${n}`,
  timeStart,
}))

interface Road {
  answered?: number[]
  isDue?: boolean
  left?: boolean
}
/** What comes at each second; a question that opens is answered or skipped, and play goes on. */
function play(seconds: number[], { answered = [], isDue = false, left = false }: Road = {}): unknown[] {
  const state: QuizState = { isJumpInteract: left }
  return seconds.map((second) => {
    const next = checkQuiz(exercises, second, state, {
      isAnswered: ({ timeStart }) => answered.includes(timeStart),
      isDue: () => isDue,
    })
    // Stands in for leaving a question; checkQuiz itself only ever clears this flag.
    if (typeof next === 'number') state.isJumpInteract = true
    return next
  })
}
const none = undefined

// In the busy phone row, 97 to 102 is exactly the 5 seconds still taken for plain playing, so
// question 0 opens late.
test.each<[string, number[], Road, unknown[]]>([
  ['a notice, then the question', [94, 95, 99, 100], {}, [none, 'tip', 'tip', 0]],
  ['nothing right after one that was skipped', [100, 101, 102, 103, 104], {}, [0, none, none, none, none]],
  ['it comes again when play comes back to it', [100, 110, 100], {}, [0, none, 0]],
  ['not once it is answered', [100, 110, 97, 100], { answered: [100, 103] }, [none, none, none, none]],
  ['a busy phone misses its second', [97, 102], {}, ['tip', 0]],
  ['a jump leaves out what may be left out', [50, 150], {}, [none, none]],
  ['a jump past one that must be answered', [50, 150], { isDue: true }, [none, 0]],
  ['begun behind one that must be answered', [150, 151, 152], { isDue: true, answered: [100] }, [1, none, 1]],
  ['none of the stretch that is seen again', [98, 100, 103, 199], { left: true }, [none, none, none, 'tip']],
])('%s', (_, seconds, road, comes) => expect(play(seconds, road)).toEqual(comes))
