import type { SiteAnswers } from '~/local/site/types'
import { makeExamBook } from './examBook'
import { compareFace, makeExamFaces } from './examFaces'

export default {
  'POST api/v1/exam/face/collect': (call) => {
    const { examId, examRecordId, image, currentCount } = call.body
    const { rules, done, pausedSince } = call.state('examFaces', makeExamFaces)
    if (!rules.has(examId)) return { companySupport: false, result: 0 }
    const { isRight, overLimit } = compareFace(call, examId, image)
    if (isRight) {
      done.set(examRecordId, Math.max(done.get(examRecordId) ?? 0, Number(currentCount)))
      // The time that the check took is the member's.
      const attempt = call.state('exams', makeExamBook).attempts.find(({ id }) => id === examRecordId)
      const seconds = Math.round((Date.now() - (pausedSince.get(examRecordId) ?? Date.now())) / 1000)
      pausedSince.delete(examRecordId)
      if (attempt && seconds) {
        attempt.endTime += seconds * 1000
        call.emit('/regular-exam', 'message', { type: 1104, payload: `face_${seconds}#${Date.now()}` }, call.member.id)
      }
    }
    return { companySupport: true, result: Number(isRight), examFaceStatistics: { count: done.get(examRecordId) ?? 0, overLimit } }
  },
  'POST api/v1/exam/face/pause': ({ body, state }) => {
    const { pausedSince } = state('examFaces', makeExamFaces)
    if (!pausedSince.has(body.examRecordId)) pausedSince.set(body.examRecordId, Date.now())
    return { result: true }
  },
} satisfies SiteAnswers
