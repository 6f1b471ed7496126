/*
 * Lets a face check stop an attempt's clock and start it again. Pause notes when the check began;
 * collect compares the photo and, once the check is settled, counts it and moves the attempt's end
 * by the time it took.
 */
import type { SiteAnswers, SiteCall } from '~/local/site/types'
import { makeExamBook } from './examBook'
import { compareFace, makeExamFaces, photosOf } from './examFaces'

const attemptOf = ({ state, body }: Pick<SiteCall, 'state' | 'body'>) =>
  state('exams', makeExamBook).attempts.find(({ id }) => id === body.examRecordId)

/** The time that the check took is the member's. */
function goOn(call: SiteCall): void {
  const attempt = attemptOf(call)
  if (!attempt?.pausedSince) return
  const seconds = Math.ceil((Date.now() - attempt.pausedSince) / 1000)
  // The end moves by the same whole seconds that the phone is told, so both clocks agree: 4200 ms
  // count as 5 seconds.
  attempt.endTime += seconds * 1000
  attempt.pausedSince = undefined
  call.emit('/regular-exam', 'message', { type: 1104, payload: `face_${seconds}#${Date.now()}` }, call.member.id)
}

export default {
  'POST api/v1/exam/face/collect': (call) => {
    const { examId, examRecordId, image, currentCount } = call.body
    const { rules, done } = call.state('examFaces', makeExamFaces)
    const rule = rules.get(examId)
    const { isRight, overLimit } = rule ? compareFace(call, examId, image) : { isRight: false, overLimit: false }
    // Without a rule nothing can be compared, so the clock simply goes on, though result stays 0.
    if (!rule || isRight || (overLimit && rule.faceFailedRule === 0)) {
      // The maximum keeps a repeated or late request from lowering the count.
      done.set(examRecordId, Math.max(done.get(examRecordId) ?? 0, Number(currentCount)))
      goOn(call)
    }
    return {
      companySupport: Boolean(rule),
      result: Number(isRight),
      examFaceStatistics: { count: photosOf(call, examRecordId), overLimit },
    }
  },
  'POST api/v1/exam/face/pause': (call) => {
    const attempt = attemptOf(call)
    // A second pause keeps the first start, or the time since then would be lost to the member.
    if (attempt) attempt.pausedSince ??= Date.now()
    return { result: true }
  },
} satisfies SiteAnswers
