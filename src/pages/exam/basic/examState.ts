import { now as serverTime } from '@/common/clock'
import type { ExamInfo } from '@/contracts/exam'
import { isEnded, isHeldBack, isRunning, isUnmarked, needsSignUp } from '../shared/paper/counts'

/** The states that callers and the password window know by number. */
export const STATE = {
  signUp: 1,
  waitsForApproval: 2,
  signedUp: 3,
  early: 4,
  open: 5,
  goesOn: 14,
  over: 16,
  again: 20,
  done: 26,
} as const

export type ExamAction = 'signUp' | 'cancelSignUp' | 'start' | 'continue' | 'retake' | 'records'

export interface ExamStateDescriptor {
  code: number
  /** Message key of what the member should know. */
  message?: string
  /** The exam hasn't begun: its time is shown. */
  showStartTime?: boolean
  main?: ExamAction
  second?: ExamAction
}

/** What the member can do with an exam now. */
export function handelExam(exam: ExamInfo, now = serverTime()): ExamStateDescriptor {
  const {
    startTime = 0,
    endTime = Infinity,
    signUp,
    examRecord,
    allowExamTimes = 0,
    examTimes = 0,
    paperViewRule,
  } = exam
  const needSignUp = needsSignUp(exam)
  const isKept = isHeldBack(exam)
  const message = isKept ? 'mrl.1074259' : undefined
  const isGoingOn = isRunning(examRecord, now)
  const records = examRecord && !isGoingOn && paperViewRule !== -1 && !isKept ? 'records' : undefined
  if (isGoingOn) return { code: STATE.goesOn, main: 'continue' }
  if (needSignUp && !signUp?.id && now < endTime) return { code: STATE.signUp, main: 'signUp', second: records }
  if (needSignUp && signUp?.status === 0 && now < endTime)
    return { code: STATE.waitsForApproval, message: 'mrl.exam.waitsForApproval', main: 'cancelSignUp', second: records }
  if (now < startTime)
    return {
      code: needSignUp ? STATE.signedUp : STATE.early,
      showStartTime: true,
      // It may have been taken in an earlier period.
      ...(needSignUp ? { main: 'cancelSignUp', second: records } : { main: records }),
    }
  if (now >= endTime)
    return { code: examRecord ? STATE.done : STATE.over, message: message ?? 'mrl.103771', main: records }
  if (!examTimes && !isEnded(examRecord)) return { code: STATE.open, main: 'start' }
  if (!allowExamTimes || examTimes < allowExamTimes)
    // Nobody knows yet how the last attempt went: another one is there, but not what the page asks for.
    return isUnmarked(exam, examRecord)
      ? { code: STATE.again, message, main: records, second: 'retake' }
      : { code: STATE.again, message, main: 'retake', second: records }
  return { code: STATE.done, message, main: records }
}
