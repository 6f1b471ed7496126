import { onSessionChange } from '@/common/identity/forget'
import { classDetailsInitAction, getClassTeacher, student_plusCheck, validateClass } from './class.api'

interface Target {
  id: string
  homeConfigId?: string
}
const questions = {
  /** Whether the member may see the class. */
  check: validateClass,
  record: ({ id }: Target) => classDetailsInitAction(id),
  student: ({ id }: Target) => student_plusCheck({ classId: id }),
  staff: ({ id }: Target) => getClassTeacher(id),
}
type Questions = typeof questions
type Answers = { [Name in keyof Questions]?: ReturnType<Questions[Name]> }

/** Milliseconds after which an answer that nobody came for is old. */
const FRESH = 30_000
let opening: { id: string; since: number; answers: Answers } | undefined
/** Nothing of the class is handed on, neither to this member nor to the next. */
export const endOpening = (): void => void (opening = undefined)
onSessionChange(endOpening)

const answersOf = (id: string): Answers | undefined =>
  opening?.id === id && performance.now() - opening.since < FRESH ? opening.answers : undefined
/** The class was asked for on the way here, and nobody has judged yet whether the member may see it. */
export const isOpening = (id: string): boolean => Boolean(answersOf(id)?.check)

/**
 * Asks at once for all that opens a class; on a slow line one after the other would take several times as long. Whoever has
 * to judge an answer does so in its turn, and nothing of the class shows before.
 */
export function beginOpening(target: Target): void {
  const answers = Object.fromEntries(
    Object.entries(questions).map(([name, ask]) => {
      const answer: Promise<unknown> = ask(target)
      // Whoever takes it tells what went wrong.
      answer.catch(() => undefined)
      return [name, answer]
    }),
  ) as Answers
  opening = { id: target.id, since: performance.now(), answers }
}

/** For whoever decides where the member is led; the page still gets the same answer. */
export const readEarly = <Name extends keyof Questions>(name: Name, target: Target): ReturnType<Questions[Name]> =>
  (answersOf(target.id)?.[name] ?? questions[name](target)) as ReturnType<Questions[Name]>

/** Each answer counts once: whoever asks again wants to know what has changed. */
export function takeEarly<Name extends keyof Questions>(name: Name, target: Target): ReturnType<Questions[Name]> {
  const answer = readEarly(name, target)
  delete answersOf(target.id)?.[name]
  return answer
}
