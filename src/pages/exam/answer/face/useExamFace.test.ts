import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { serveActions } from '@/common/dispatch'
import { FACE } from '@/components/study/face/faceStatus'
import type { ExamWithPaper } from '../../shared/exam.types'
import { type FaceRule, useExamFace } from './useExamFace'

vi.mock('@/common/feedback/feedback', async (original) => ({
  ...(await original<object>()),
  // Resolves at once, as nobody is there to close the message; the rest of the module stays real.
  alertBox: async () => undefined,
}))
const service = { faceCollectAPI: vi.fn(), pauseExamAPI: vi.fn() }
serveActions({ faceCollectAPI: async () => service, pauseExamAPI: async () => service })
// Finished checks are noted under the same record id in several tests, so a leftover note would
// make `reach` skip a check. `pauseExamAPI` needs its answer back after the reset, because opening
// a check calls it.
beforeEach(() => {
  localStorage.clear()
  service.faceCollectAPI.mockReset()
  service.pauseExamAPI.mockReset().mockResolvedValue(undefined)
})

/** An exam of ten questions whose face checks stand before the 1st, the 5th and the 8th. */
function takeExam(rule: FaceRule = {}) {
  const host = { examId: 'exam', load: vi.fn(async () => undefined), giveUp: vi.fn(), leave: vi.fn() }
  const dialog = reactive({
    faceVisible: false,
    dShowBtnStatus: FACE.READY as number,
    userPhoto: '',
    isRegisterFaceed: false,
    open(status: number = FACE.READY) {
      Object.assign(dialog, { faceVisible: true, dShowBtnStatus: status })
    },
    // Leaves the status alone: the hand-in case below still reads VERIFYING after the dialog has
    // closed.
    close() {
      dialog.faceVisible = false
    },
    setShowBtnStatus(status: number) {
      dialog.dShowBtnStatus = status
    },
    failed: vi.fn(),
    leaveSoon: vi.fn(),
    showFacePoint: vi.fn(),
    updateFildNum: vi.fn(),
  })
  const face = effectScope().run(() => useExamFace(host, () => dialog))!
  const paper = { examRecord: { id: 'record' }, faceMode: 1, faceLimitTimes: 3, ...rule } as ExamWithPaper & FaceRule
  return { host, dialog, face, begin: () => face.start(paper, 10) }
}
/**
 * `onGetUserFaceFile` returns no promise, so the pending ones are flushed before a test looks at
 * the outcome.
 */
const photo = async ({ face }: ReturnType<typeof takeExam>) => {
  face.onGetUserFaceFile('https://files.test/face.png')
  await flushPromises()
}

test('the entrance asks for a face; a broken line is no refusal, and other refusals are the page’s', async () => {
  const exam = takeExam()
  const { face, dialog, host, begin } = exam
  expect(face.onRefused({ status: 0 })).toBe(false)
  expect(face.onRefused({ status: 422, body: { errorCode: 130001, faceMode: 1 } })).toBe(true)
  expect(dialog.faceVisible).toBe(true)
  await photo(exam)
  expect(host.load).toHaveBeenCalledOnce()
  expect(face.picture()).toEqual({ imageType: 1, image: 'https://files.test/face.png' })
  // The same failure as at the start, but now a check is open: it is shown in the dialog and
  // counts as handled.
  expect(face.onRefused({ status: 0 })).toBe(true)
  expect(dialog.failed).toHaveBeenCalledOnce()
  expect(face.onRefused({ status: 422, body: { errorCode: 30118 } })).toBe(false)
  expect([dialog.faceVisible, face.isHeld.value]).toEqual([false, false])
  begin()
  // Index 3 lies before the second point at 4, and the first point belongs to the entrance.
  face.reach(3)
  expect(dialog.faceVisible).toBe(false)
})

test('one photo is enough for all checks that a jump has passed; that at the entrance is none of them', async () => {
  const exam = takeExam({ examRecord: { id: 'record', examFaceStatistics: { count: 1 } } } as FaceRule)
  exam.begin()
  // Index 8 has passed the points 0, 4 and 7, so check 2 opens and check 1 is never asked for.
  exam.face.reach(8)
  service.faceCollectAPI.mockResolvedValue({ companySupport: true, result: 1 })
  await photo(exam)
  expect(service.faceCollectAPI).toHaveBeenCalledWith(
    expect.objectContaining({ currentCount: 2, examRecordId: 'record' }),
  )
  expect(exam.dialog.dShowBtnStatus).toBe(FACE.PASSED)
  exam.face.goOn()
  // Starting again reads the noted check 2 back for this record, so index 9 finds nothing left to
  // ask.
  exam.begin()
  exam.face.reach(9)
  expect(exam.dialog.faceVisible).toBe(false)
})

test.for([
  [0, FACE.MAY_SKIP, 0],
  [1, FACE.REVIEWING, 0],
  [2, FACE.VERIFYING, 1],
] as const)('after too many failures: rule %i', async ([faceFailedRule, status, handedIn]) => {
  const exam = takeExam({ faceFailedRule })
  exam.begin()
  exam.face.reach(4)
  service.faceCollectAPI.mockResolvedValue({
    companySupport: true,
    result: 0,
    examFaceStatistics: { count: 0, overLimit: true },
  })
  await photo(exam)
  expect(exam.dialog.dShowBtnStatus).toBe(status)
  expect(exam.host.giveUp).toHaveBeenCalledTimes(handedIn)
  // Acts only while the status is REVIEWING: rule 1 closes here, rule 0 stays open with its offer
  // to skip, and rule 2 had closed already.
  exam.face.resume()
  expect(exam.dialog.faceVisible).toBe(faceFailedRule === 0)
})

test('whoever comes back while a person looks at the photo sees it again', () => {
  const refuse = ({ face }: ReturnType<typeof takeExam>) =>
    face.onRefused({ status: 422, body: { errorCode: 130007, faceMode: 1 } })
  const before = takeExam()
  // The first refusal stores this photo in `sessionStorage` under exam and member; the second
  // dialog has none and takes it from there.
  Object.assign(before.dialog, { faceVisible: true, userPhoto: 'photo' })
  refuse(before)
  const after = takeExam()
  refuse(after)
  expect(after.dialog.userPhoto).toBe('photo')
})
