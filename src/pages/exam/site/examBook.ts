import type { OrderEntry, ServerAnswer, ServerQuestion } from '../shared/exam.types'
import { periodOf } from '~/local/site/periods'
import { type Company, makeId, type Member, refuse, say } from '~/local/site/types'
import { judge, makePapers, orderOf } from './papers'

const MINUTE = 60_000
const DAY = 1440 * MINUTE

export interface Attempt {
  id: string
  examId: string
  memberId: string
  startTime: number
  endTime: number
  submitTime?: number
  switchTimes: number
  /** A face check is open: the clock stands still. */
  pausedSince?: number
  answers: Map<string, ServerAnswer>
}

export interface Exam {
  id: string
  minutes: number
  startTime: number
  endTime: number
  /** 0: as often as one likes. */
  allowExamTimes: number
  allowSwitchTimes: number
  passScore: number
  paperShowRule: 1 | 2
  showAnswerRule: number
  accessSecret?: string
  /** Each attempt has a code, asked for when it goes on. */
  hasCodes?: boolean
  needSignUp?: boolean
  /** In what form an attempt holds the order of its questions; without one it is asked for. */
  keepOrder?: (order: OrderEntry[]) => unknown
}

/** Only how an attempt ended has numbers that everybody knows. */
export const OPEN = 0
const WAITING = 5
export const PASSED = 6
const FAILED = 7

const partsOf = (question: ServerQuestion) => (question.type === 6 ? (question.subs ?? []) : [question])

/** What the exam service knows of everybody. Tests read it with `site.state('exams', makeExamBook)`. */
export function makeExamBook(company: Company) {
  const papers = makePapers(company)
  const common = {
    ...periodOf(company, company.exams.safety.id),
    allowExamTimes: 3,
    allowSwitchTimes: 3,
    showAnswerRule: 1,
  }
  const exams: Exam[] = [
    {
      ...common,
      id: company.exams.safety.id,
      minutes: 30,
      passScore: 60,
      paperShowRule: 2,
      keepOrder: (order) => order,
    },
    { ...common, id: company.exams.quality.id, minutes: 10, passScore: 60, paperShowRule: 1, accessSecret: '2024' },
    {
      ...common,
      id: company.exams.yearly.id,
      minutes: 120,
      passScore: 80,
      paperShowRule: 1,
      needSignUp: true,
      hasCodes: true,
      allowExamTimes: 1,
      keepOrder: JSON.stringify,
    },
  ]
  const attempts: Attempt[] = []
  const signUps = new Map<string, string>()
  const admitted = new Set<string>()

  const examOf = (id: string) =>
    exams.find((exam) => exam.id === id) ?? refuse(30117, say('考试不存在', 'There is no such exam'))
  /** A pause ends with the exam itself. */
  const endOf = ({ examId, endTime, pausedSince }: Attempt) =>
    pausedSince ? Math.max(endTime, Math.min(endTime + Date.now() - pausedSince, examOf(examId).endTime)) : endTime
  const attemptsOf = (examId: string, memberId: string) =>
    attempts.filter((attempt) => attempt.examId === examId && attempt.memberId === memberId)
  const openOf = (examId: string, memberId: string) =>
    attemptsOf(examId, memberId).find((attempt) => !attempt.submitTime && endOf(attempt) > Date.now())
  const key = (examId: string, memberId: string) => `${examId} ${memberId}`

  const codeOf = ({ id, examId }: Attempt) => (examOf(examId).hasCodes ? id.slice(-4) : undefined)
  const scoreOf = (attempt: Attempt) =>
    papers[attempt.examId]!.questions.flatMap(partsOf).reduce(
      (sum, { id }) => sum + (attempt.answers.get(id)?.score ?? 0),
      0,
    )
  const waits = (attempt: Attempt) => [...attempt.answers.values()].some(({ score }) => score === null)
  function recordOf(attempt: Attempt) {
    const { id, switchTimes, submitTime } = attempt
    const paper = papers[attempt.examId]!
    const score = scoreOf(attempt)
    return {
      id,
      endTime: endOf(attempt),
      switchTimes,
      submitTime,
      orderContent: examOf(attempt.examId).keepOrder?.(orderOf(paper.questions)),
      score: submitTime ? score : null,
      status: !submitTime
        ? OPEN
        : waits(attempt)
          ? WAITING
          : score >= (examOf(attempt.examId).passScore * paper.totalScore) / 100
            ? PASSED
            : FAILED,
    }
  }

  /** Begins an attempt, or goes on with the open one. */
  function begin(examId: string, { id: memberId }: Member): Attempt {
    const exam = examOf(examId)
    const known = openOf(examId, memberId)
    if (known) {
      // The phone begins anew with the time that is left now.
      if (known.pausedSince) Object.assign(known, { endTime: endOf(known), pausedSince: Date.now() })
      return known
    }
    const taken = attemptsOf(examId, memberId).length
    if (Date.now() < exam.startTime || Date.now() > exam.endTime)
      refuse(30119, say('不在考试时间内', 'The exam is not open now'))
    if (exam.allowExamTimes && taken >= exam.allowExamTimes)
      refuse(30118, say('考试次数已用完', 'No attempts are left'))
    if (exam.needSignUp && !signUps.has(key(examId, memberId))) refuse(30120, say('请先报名', 'Please sign up first'))
    if (exam.accessSecret && !admitted.delete(key(examId, memberId)))
      refuse(30121, say('请先输入考试密码', 'Please enter the exam password first'))
    const attempt: Attempt = {
      id: makeId('examRecord', attempts.length),
      examId,
      memberId,
      startTime: Date.now(),
      endTime: Date.now() + exam.minutes * MINUTE,
      switchTimes: 0,
      answers: new Map(),
    }
    attempts.push(attempt)
    return attempt
  }

  /** Late by the clock of the phone that lost its network, but with the answers given in time. */
  const LATEST = 2 * DAY
  function handIn(id: string, memberId: string, answers: readonly ServerAnswer[]): Attempt {
    const attempt =
      attempts.find((one) => one.id === id && one.memberId === memberId) ??
      refuse(30149, say('答题记录不存在', 'There is no such attempt'))
    // The answer to the first hand-in may have got lost: the same again changes nothing.
    if (attempt.submitTime) return attempt
    if (Date.now() > endOf(attempt) + LATEST) refuse(30149, say('考试已结束', 'The exam is over'))
    for (const question of papers[attempt.examId]!.questions.flatMap(partsOf)) {
      const given = answers.find(({ questionId }) => questionId === question.id)
      if (!given) continue
      if (!given.answer && !given.answerImageList?.length) {
        attempt.answers.delete(question.id)
        continue
      }
      const score = judge(question, given.answer ?? '')
      attempt.answers.set(question.id, {
        ...given,
        id: makeId('answer', attempt.answers.size),
        score,
        isRight: score === null ? null : Number(score > 0),
        questionCopy: { type: question.type },
      })
    }
    attempt.submitTime = Date.now()
    return attempt
  }

  return {
    exams,
    papers,
    attempts,
    signUps,
    admitted,
    key,
    examOf,
    attemptsOf,
    openOf,
    codeOf,
    recordOf,
    begin,
    handIn,
    partsOf,
  }
}
export type ExamBook = ReturnType<typeof makeExamBook>
