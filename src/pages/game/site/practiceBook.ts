import { fromNow, type Company, makeId, say } from '~/local/site/types'
import { makeQuestions, type SiteQuestion } from './questions'

export interface Attempt {
  id: string
  memberId: string
  practiceId: string
  /** As the service counts them: 1 each day, 2 week, 3 month, 4 the challenge. */
  type: number
  startTime: number
  questions: SiteQuestion[]
  answers: { questionCopyId: string; answer: string; errorRule: number }[]
  submitTime?: number
}
/** What each kind gives, how often it may be taken, and its seconds, if it has a limit: for the challenge those of a question. */
export const makePostPracticeBook = (_: Company) => ({
  attempts: [] as Attempt[],
  /** By member and practice: ids of the copies. */
  wrong: new Map<string, Set<string>>(),
  kinds: {
    1: { num: 3, seconds: 300, jf: 1, jfM: 10, jy: 2, jyM: 40 },
    2: { num: 5, seconds: 600, jf: 1, jfM: 10, jy: 2, jyM: 40 },
    3: { num: null as number | null, seconds: 900, jf: null, jfM: 0, jy: 3, jyM: 60 },
    4: { num: 3, seconds: 30, jf: 2, jfM: 20, jy: 2, jyM: 40 },
  } as Record<number, { num: number | null; seconds: number; jf: number | null; jfM: number; jy: number; jyM: number }>,
})

const DAY = 86_400_000
export const practicesOf = (type: number) => {
  const names = [
    say('装配技师岗位练习', 'For assembly technicians'),
    say('质检岗位练习', 'For inspectors'),
    say('去年的岗位练习', "Last year's practice"),
  ]
  return names.map((name, n) => ({
    id: makeId(`post practice ${type}`, n),
    name,
    type,
    status: n === 2 ? 5 : 3,
    ableTime: fromNow(-(n === 2 ? 400 : 5) * DAY),
    disableTime: fromNow((n === 2 ? -40 : 30) * DAY),
  }))
}
export const questionsOf = (practiceId: string): SiteQuestion[] => makeQuestions(`post ${practiceId}`, 5)
