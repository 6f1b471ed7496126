import { facesOf, photoOf } from '@/pages/study/site/faceFile'
import { refuse, say, type SiteCall } from '~/local/site/types'
import type { Attempt } from './examBook'

interface Rule {
  faceMode: 1 | 2
  faceLimitTimes: number
  faceFailedRule: number
}
/** Photos that don't match, before the rule for it holds. */
const MOST_FAILURES = 3

/** Which exams ask for faces, and what became of the photos; tests set the rules. */
export const makeExamFaces = () => ({
  rules: new Map<string, Rule>(),
  /** By exam and member, of the check that is open. */
  failures: new Map<string, number>(),
  /** Checks done, by attempt; the one at the entrance is 0. */
  done: new Map<string, number>(),
})
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('examFaces', makeExamFaces)

export const faceRuleOf = (call: Pick<SiteCall, 'state'>, examId: string): Partial<Rule> =>
  bookOf(call).rules.get(examId) ?? {}
/** Photos taken, the one at the entrance among them. */
export const photosOf = (call: Pick<SiteCall, 'state'>, examRecordId: string): number =>
  1 + (bookOf(call).done.get(examRecordId) ?? 0)
export function faceStatisticsOf(
  call: Pick<SiteCall, 'state'>,
  { id, pausedSince }: Attempt,
): { examFaceStatistics?: { count: number; needCollect: boolean } } {
  return bookOf(call).rules.size
    ? { examFaceStatistics: { count: photosOf(call, id), needCollect: Boolean(pausedSince) } }
    : {}
}

/** Whether a photo shows the member; photos that are only kept always do. */
export function compareFace(call: SiteCall, examId: string, image: string): { isRight: boolean; overLimit: boolean } {
  const { rules, failures } = bookOf(call)
  const { faceMode } = rules.get(examId)!
  const photo = photoOf(call, image) ?? refuse(20151, say('未检测到人脸', 'There is no face in the picture'))
  const known = facesOf(call).get(call.member.id)
  if (faceMode === 1 && !known)
    refuse(130006, say('您还没有登记人脸', "Your face isn't registered yet"), 422, rules.get(examId) as never)
  const key = `${examId} ${call.member.id}`
  const isRight = faceMode === 2 || known === photo
  failures.set(key, isRight ? 0 : (failures.get(key) ?? 0) + 1)
  return { isRight, overLimit: failures.get(key)! >= MOST_FAILURES }
}

/** Nobody gets a new paper without a face. */
export function admitFace(call: SiteCall, examId: string): void {
  const rule = bookOf(call).rules.get(examId)
  if (!rule) return
  const more = { ...rule }
  if (!call.body.image) refuse(130001, say('请先拍摄人脸照片', 'Please take a photo of your face first'), 422, more)
  const { isRight, overLimit } = compareFace(call, examId, call.body.image)
  if (isRight || (overLimit && rule.faceFailedRule === 0)) return
  refuse(overLimit ? 130002 : 130004, say('照片与本人不符', "The photo doesn't match"), 422, more)
}
