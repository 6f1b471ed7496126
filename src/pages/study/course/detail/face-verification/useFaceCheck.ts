/*
 * Stops a video at its check points and leads the member through camera, password or real name,
 * and photo. The player reports its position to `onTimeUpdate`, which asks `findDue` and opens a
 * check; `showNext` then picks the step that is still needed, and `submitPhoto` sends the picture.
 * `current` ties these steps together: it is set as long as a check is open, and steps that wait
 * for an answer compare it afterwards, so a late answer can't act on another check. A check ends
 * through `goOn`, which marks the point as passed, or through `closeFace` and `leave`, which
 * don't.
 */
import { onScopeDispose, ref } from 'vue'
import { uploadFileByBase64 } from '@/common/api/files.api'
import { dispatch } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { alertBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { goBack } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { isHasFaceCode } from '@/common/request/codeClasses'
import { codeOf } from '@/common/request/failure'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import type { FaceHost } from '@/components/study/CourseVideo/section.types'
import { textOf } from '@/components/study/face/camera'
import type { FaceCalls } from '@/components/study/face/face.types'
import { FACE } from '@/components/study/face/faceStatus'
import { registerText } from '@/components/study/face/registerText'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { FaceCheckGatherHour } from '@/contracts/players'
import { findDue, missedHours, pointOf } from './checkPoints'
import type { CourseFaces } from './courseFaces'
import {
  type FaceCheckAnswer,
  faceCheckApi,
  getAuditStatusApi,
  getFace,
  getMemberIdentity,
  registerFaceApi,
  roundFaceCheckApi,
  submitAuditFaceCheckApi,
} from './faceVerification.api'

const WAITS = 1
const APPROVED = 2
const KNOWN = 90137
/**
 * Seconds the video is set back after a pass.
 */
const REPLAYED = 0.5

/** Holds a video at its check points until the member's face was seen. Whatever moves the video on, it stops again. */
export function useFaceCheck({ config, place, points }: CourseFaces, host: FaceHost, dialog: () => FaceCalls | null) {
  // Both 0 and '0' mean the identity card. A missing setting becomes NaN and so means the
  // registered face.
  const byIdentity = Number(config.faceContrastCoursePickService) === 0
  const isLeft = useLeft()
  const gate = ref<'' | 'password' | 'realName'>('')
  // Points whose watched time was already committed. Time updates come many times a second, and
  // each point may cause only one such commit.
  const told = new Set<FaceCheckGatherHour>()
  /** The point whose check is open: a pass is its own, wherever the video stands by then. */
  let current: FaceCheckGatherHour | undefined
  // This and `hasPassword` outlast a single check, so later checks of the section go straight to
  // the photo.
  let hasCamera = false
  let hasPassword = false
  /** What the last failure broke off. */
  let again = () => undefined as void

  /** Whether the member has an identity, or a face, on file to compare with. */
  let known: Promise<boolean> | undefined
  // Callers share one request. A failed one is forgotten, so that a retry asks again instead of
  // getting the same failure.
  const isKnown = () =>
    (known ??= (
      byIdentity
        ? getMemberIdentity().then(({ result }) => Boolean(result))
        : getFace().then(({ error_code: code }) => Number(code) === 0)
    ).catch((failure: unknown) => {
      known = undefined
      throw failure
    }))
  const setKnown = () => void (known = Promise.resolve(true))
  // Asked ahead, so that the first check needn't wait. A failure is only logged, since `showNext`
  // asks again.
  isKnown().catch((failure: unknown) => console.warn('face on file', failure))

  // Clearing `current` makes steps still waiting for an answer drop it. The point itself stays
  // open, so the next time update at or after it opens the check anew.
  function closeFace(): void {
    current = undefined
    gate.value = ''
    host.changeFaceVerifing(false)
    dialog()?.close()
  }
  // A section that is finished meanwhile needs no check: its study goes on.
  onScopeDispose(closeFace)
  /** Without a pass the course can't go on. */
  async function leave(): Promise<void> {
    // Closing lifts the hold on the video, so it is paused afterwards.
    closeFace()
    host.pause()
    if (!isLeft()) await goBack()
  }

  /** The member starts the video again by hand. */
  function goOn(): void {
    // Kept here because `closeFace` clears `current` before the point is marked.
    const point = current
    if (!point) return
    host.commitProgress(false, false, true)
    closeFace()
    // `findDue` passes over points with a status. Without this the same check would open again at
    // the next time update.
    Object.assign(point, { status: true, auditStatus: APPROVED, compensateGatherHours: [] })
    const medium = document.querySelector<HTMLMediaElement>('video, audio')
    // From 60.3 the video goes back to 59.8, and from 0.2 to 0. The point is marked by then, so
    // playing across it again doesn't stop.
    if (medium) medium.currentTime = Math.max(0, medium.currentTime - REPLAYED)
  }

  function failed(failure: unknown, step: () => void, message?: string): void {
    console.warn('face check', failure)
    again = step
    dialog()?.failed(failure, message)
  }

  /** Camera, then who the member is, then the photo; each is asked once. */
  async function showNext(): Promise<void> {
    const point = current
    gate.value = ''
    if (!hasCamera) return dialog()?.open(FACE.CAMERA_UNKNOWN)
    dialog()?.open(FACE.WAITING)
    try {
      const isOnFile = await isKnown()
      // The check may have been closed, or another one opened, during the request.
      if (current !== point) return
      // For an identity check without one on file the order is password, real name, photo. With a
      // registered face only the password comes first; the photo itself is then registered in
      // `compare`.
      if (!isOnFile && !hasPassword) gate.value = 'password'
      else if (!isOnFile && byIdentity) gate.value = 'realName'
      dialog()?.open()
    } catch (failure) {
      if (current === point) failed(failure, () => void showNext(), errorMessage(failure))
    }
  }
  function onGatePass(): void {
    // The gate has to be read before `showNext` empties it. Passing the real name means that the
    // identity is now on file, so it isn't asked for again.
    if (gate.value === 'password') hasPassword = true
    else setKnown()
    void showNext()
  }

  async function openCheck(point: FaceCheckGatherHour): Promise<void> {
    // Set before anything is awaited: time updates that arrive meanwhile see an open check and
    // only pause.
    current = point
    host.pause()
    host.changeFaceVerifing(true)
    if (Number(point.auditStatus) === WAITS) {
      // The page's copy may be older than the reviewer's decision. If the service can't be asked,
      // the audit counts as still waiting and the member can take a photo.
      const { auditStatus } = await getAuditStatusApi(pointOf(point, place)).catch((failure: unknown) => {
        console.warn('audit', failure)
        return { auditStatus: WAITS }
      })
      if (current !== point) return
      if (Number(auditStatus) === APPROVED) {
        await alertBox({ title: t('mrl.105046'), message: t('mrl.507051020409507840') })
        return goOn()
      }
    }
    await showNext()
  }

  function onTimeUpdate(position: number): void {
    // A headset's button, or another device's notice, may have set it going.
    if (current) return host.pause()
    // Points stand at whole seconds: 299.9 counts as 299, so a check at 300 doesn't open early.
    const due = findDue(points, Math.floor(position))
    // Commits go out before the check opens, so what was watched up to it is recorded first.
    for (const point of due.told.filter((one) => !told.has(one))) {
      told.add(point)
      host.commitProgress()
    }
    if (due.check) void openCheck(due.check)
  }

  /** The first photo becomes the face on file. */
  async function register(photo: string): Promise<void> {
    const { error_code: code } = await dispatch('addUpdateFace', { imageStr: textOf(photo) })
    // A missing code is NaN and fails too. The error is shaped like a failed request, so that
    // `submitPhoto` can read its code like any other.
    if (Number(code) !== 0)
      throw Object.assign(new Error('the face was not registered'), { status: 422, body: { errorCode: Number(code) } })
  }
  async function compare(photo: string, point: FaceCheckGatherHour): Promise<FaceCheckAnswer> {
    const { path, imgId } = await uploadFileByBase64({ image: photo })
    // Only a registered face can be new here; a missing identity was already dealt with by the
    // gate. Registration has to succeed before the photo is sent for the check.
    const isNew = !byIdentity && !(await isKnown())
    if (isNew) await register(photo)
    // Later fields replace those of the point. With gather hour 0 and missed hours [300, 600], the
    // request carries `gatherHour` 300 and the missed hours as the text "300,600".
    const request = {
      // The service may know the point by more than its second.
      ...point,
      ...pointOf(point, place),
      gatherTime: Date.now(),
      compensateGatherHours: missedHours(point),
      imageUrl: getModuleCoverUrl(path, 'course'),
      attachmentId: imgId,
    }
    return (isNew ? registerFaceApi : faceCheckApi)(request)
  }
  async function submitPhoto(photo: string): Promise<void> {
    const point = current
    if (!point) return
    dialog()?.setShowBtnStatus(FACE.PROCESSING)
    try {
      const { success, result, supportRound } = await compare(photo, point)
      // A match proves that there is something on file to compare with.
      if (result) setKnown()
      // At once: another device's notice may close the dialog before the member does.
      if (success || result) point.status = true
      // The pass is recorded on the point in any case, but the dialog may by now belong to another
      // check or be closed.
      if (current === point)
        dialog()?.setShowBtnStatus(
          success || result ? FACE.POINT_PASSED : supportRound ? FACE.POINT_MAY_SKIP : FACE.POINT_FAILED,
        )
    } catch (failure) {
      if (current !== point) return
      const code = codeOf(failure)
      // The outcome hangs on the code. One about the face shows its text and leaves room for
      // another photo; no code at all, as when the upload breaks off, offers a retry with the same
      // photo; any other code shows a message and leaves the course.
      if (code === KNOWN || isHasFaceCode(code)) return dialog()?.setShowBtnStatus(FACE.WRONG, registerText(code))
      if (!code) return failed(failure, () => void submitPhoto(photo))
      await alertBox({
        title: t('mrl.105046'),
        message: t(byIdentity ? 'mrl.497205612644536320' : 'mrl.497205201795682304'),
      })
      await leave()
    }
  }

  const { submit: onJump } = useSubmit(async () => {
    const point = current
    if (!point) return
    try {
      await roundFaceCheckApi(pointOf(point, place))
      // The service has already let the member past this point. If its check was closed meanwhile,
      // nothing is marked here.
      if (current === point) goOn()
    } catch (failure) {
      showFailure(failure)
    }
  })
  const { submit: onAudit } = useSubmit(async () => {
    if (!current) return
    try {
      await submitAuditFaceCheckApi(pointOf(current, place))
      await alertBox({ title: t('mrl.105046'), message: t('mrl.496817553734242304') })
      // The point isn't marked as passed: until the review approves it, the check still holds the
      // video. If the request fails, the dialog stays open.
      await leave()
    } catch (failure) {
      showFailure(failure)
    }
  })
  function onCamera(): void {
    hasCamera = true
    void showNext()
  }

  return {
    gate,
    onTimeUpdate,
    closeFace,
    leave,
    goOn,
    onCamera,
    onGatePass,
    submitPhoto,
    // Wrapped, because `again` is replaced at each failure; handing out the variable itself would
    // fix the empty first function.
    onRetry: () => again(),
    onJump,
    onAudit,
  }
}
