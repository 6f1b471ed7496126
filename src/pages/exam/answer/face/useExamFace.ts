import { onScopeDispose, ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { memberId } from '@/common/identity/memberId'
import { quietly } from '@/common/quietly'
import { codeOf } from '@/common/request/failure'
import type { HttpFailure } from '@/common/request/http.types'
import { keepStored, readStored } from '@/common/stored'
import type { FaceCalls } from '@/components/study/face/face.types'
import { FACE } from '@/components/study/face/faceStatus'
import type { FacePicture } from '../../shared/exam.api'
import type { ExamWithPaper } from '../../shared/exam.types'
import { getSubjectIndexs } from './facePoints'

/** How an exam checks faces; the service tells it with the paper, and when it refuses the paper. */
export interface FaceRule {
  /** 1: photos are compared, 2: they are only kept. */
  faceMode?: number
  /** So many checks, the one at the entrance included. */
  faceLimitTimes?: number
  /** After too many failures: 0 the member goes on, 1 a person looks at the photo, else the exam is over. */
  faceFailedRule?: number
}

export interface ExamFaceHost {
  examId: string
  /** Asks for the paper again, with the photo. */
  load: () => Promise<unknown>
  /** The exam is over for the member: what they have answered is handed in. */
  giveUp: () => unknown
  leave: () => unknown
}

const PHOTO_ONLY = 2
const MAY_GO_ON = 0
const REVIEW = 1
const [NEEDED, TOO_OFTEN, WRONG, UNAVAILABLE, UNKNOWN, REVIEWING, UNCLEAR] = [
  130001, 130002, 130004, 130005, 130006, 130007, 130008,
]
const CODES = [NEEDED, TOO_OFTEN, 130003, WRONG, UNAVAILABLE, UNKNOWN, REVIEWING, UNCLEAR]

/** How far the attempt on this phone is with its checks: what the service counts are photos. */
const DONE = 'exam_face_done'

/** No paper without the member's face, and at some questions it is asked for again. */
export function useExamFace({ examId, load, giveUp, leave }: ExamFaceHost, dialog: () => FaceCalls | null) {
  const rule = ref<FaceRule>({})
  const asksPassword = ref(false)
  /** A check is open: the way to the camera is no leaving of the exam. */
  const isHeld = ref(false)
  let picture: FacePicture | undefined
  let examRecordId = ''
  let points: number[] = []
  /** The last check that is done. */
  let done = 0
  /** The one that is open; 0: at the entrance. */
  let current = 0
  let isOver = false
  onScopeDispose(() => (isOver = true))

  /** The photo that a person looks at: whoever comes back meanwhile sees it again. */
  const reviewKey = `exam_face_review-${examId}-${memberId()}`

  const isPhotoOnly = () => rule.value.faceMode === PHOTO_ONLY
  function close(): void {
    isHeld.value = asksPassword.value = false
    dialog()?.close()
  }
  /** Leaves while the check is still open: no question is asked on the way. */
  function quit(): void {
    asksPassword.value = false
    dialog()?.close()
    void leave()
  }
  async function endExam(): Promise<void> {
    dialog()?.close()
    // The hand-in says why.
    if (current) return void giveUp()
    await alertBox({ title: t('mrl.105046'), message: t('mrl.exam.faceOver') })
    if (!isOver) void leave()
  }
  function review(): void {
    const face = dialog()
    if (!face) return
    if (!face.faceVisible) face.open()
    if (face.userPhoto) keepStored(reviewKey, face.userPhoto, sessionStorage)
    else face.userPhoto = sessionStorage.getItem(reviewKey) ?? ''
    face.setShowBtnStatus(FACE.REVIEWING, t('mrl.1065787'))
    if (!current) face.leaveSoon()
  }
  function goOn(): void {
    done = current
    keepStored(DONE, { examRecordId, done })
    close()
  }

  /** `continuousFailTimes` photos didn't match. */
  function onFaceContinuousFailFinish(): void {
    const { faceFailedRule } = rule.value
    if (faceFailedRule === MAY_GO_ON) dialog()?.setShowBtnStatus(FACE.MAY_SKIP)
    else if (current && faceFailedRule === REVIEW) review()
    else void endExam()
  }
  function onMismatch(message = ''): void {
    dialog()?.setShowBtnStatus(FACE.WRONG, message)
    dialog()?.updateFildNum()
  }

  function onCode(code: number): void {
    if (!dialog()?.faceVisible) dialog()?.open()
    if (code === TOO_OFTEN) void endExam()
    else if (code === UNAVAILABLE) dialog()?.setShowBtnStatus(FACE.WRONG, t('mrl.103765'))
    else if (code === WRONG) onMismatch(t('mrl.1065785'))
    else if (code === UNCLEAR) onMismatch()
    else if (code === REVIEWING) review()
    else if (code === UNKNOWN && !isPhotoOnly()) asksPassword.value = true
    else if (code === NEEDED && !picture) dialog()?.setShowBtnStatus(FACE.READY)
    else dialog()?.setShowBtnStatus(FACE.WRONG)
  }
  /** The owner of the account registers the photo in hand. */
  function onPassword(): void {
    asksPassword.value = false
    const face = dialog()
    if (!face) return
    face.isRegisterFaceed = true
    face.setShowBtnStatus(face.userPhoto ? FACE.TAKEN : FACE.READY, t('mrl.1065786'))
  }

  /** The paper was refused; true when the member can do something about it here. */
  function onRefused(failure: unknown): boolean {
    const code = codeOf(failure)
    if (!CODES.includes(code)) {
      // The line broke while the photo was on its way.
      if (isHeld.value && !code) dialog()?.failed(failure)
      else close()
      return isHeld.value
    }
    rule.value = { ...rule.value, ...((failure as HttpFailure).body as FaceRule) }
    isHeld.value = true
    current = 0
    onCode(code)
    return true
  }

  async function collect(image: string): Promise<void> {
    const own = current
    try {
      const { companySupport, result, examFaceStatistics } = await dispatch('faceCollectAPI', {
        examId,
        imageType: 1,
        currentCount: Math.max(1, current),
        image,
        examRecordId,
      })
      if (isOver || own !== current || !isHeld.value) return
      if (!companySupport) dialog()?.setShowBtnStatus(FACE.SWITCHED_OFF, t('mrl.exam.faceOff'))
      else if (isPhotoOnly()) goOn()
      else if (result === 1) dialog()?.setShowBtnStatus(FACE.PASSED)
      else if (examFaceStatistics?.overLimit) onFaceContinuousFailFinish()
      else onMismatch()
    } catch (failure) {
      console.warn('face check', failure)
      if (isOver || own !== current || !isHeld.value) return
      const code = codeOf(failure)
      if (CODES.includes(code)) onCode(code)
      else dialog()?.failed(failure)
    }
  }
  async function verify(): Promise<void> {
    if (!picture) return
    dialog()?.setShowBtnStatus(FACE.VERIFYING)
    await (current ? collect(picture.image) : load())
  }
  function onGetUserFaceFile(image: string): void {
    picture = { imageType: 1, image }
    // What isn't compared the member looks at first; a first face is registered before.
    if (isPhotoOnly() || dialog()?.isRegisterFaceed) dialog()?.setShowBtnStatus(FACE.TAKEN)
    else void verify()
  }

  function ask(point: number): void {
    current = point
    picture = undefined
    isHeld.value = true
    // The service gives the time back over the exam's own line.
    quietly('exam pause', dispatch('pauseExamAPI', { examId, examRecordId }))
    dialog()?.open()
  }
  /** The paper is there. */
  function start({ examRecord, ...exam }: ExamWithPaper & FaceRule, questionNum: number): void {
    rule.value = exam
    examRecordId = examRecord.id
    points = exam.faceMode ? getSubjectIndexs(questionNum, exam.faceLimitTimes ?? 0) : []
    const noted = readStored<{ examRecordId?: string; done?: number }>(DONE, {})
    done = (noted.examRecordId === examRecordId && noted.done) || 0
    close()
    if (examRecord.examFaceStatistics?.needCollect) ask(Math.max(1, done + 1))
  }
  /** The member has come to this question. */
  function reach(index: number): void {
    const point = points.filter((at) => at <= index).length - 1
    if (point > done && !isHeld.value) ask(point)
  }
  /** A person has looked at the photo, and the exam goes on. */
  function resume(): void {
    if (!isHeld.value || dialog()?.dShowBtnStatus !== FACE.REVIEWING) return
    sessionStorage.removeItem(reviewKey)
    goOn()
    void alertBox({ message: t('mrl.103668') })
  }

  return {
    rule,
    asksPassword,
    isHeld,
    picture: () => picture,
    start,
    reach,
    resume,
    onRefused,
    quit,
    verify,
    onGetUserFaceFile,
    onFaceContinuousFailFinish,
    onPassword,
    /** Past a check at the entrance the paper is asked for again. */
    skip: () => (current ? goOn() : void load()),
    goOn,
    close,
  }
}
