/*
 * Runs the face dialog as a state machine: a tapped button calls one of the acts, which changes
 * the shared reactive state and emits to the host, and the host answers through the calls. Photos
 * come from a file input, the phone's face detection or its camera, and are then stored here or
 * handed to the host. Asynchronous steps remember the turn they began in and drop their result if
 * it has changed since. Failed sending keeps a step to repeat, which the retry button runs once
 * the countdown is over.
 */
import { onScopeDispose, reactive, toRefs, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import type { HttpFailure } from '@/common/request/http.types'
import { codeOf } from '@/common/request/failure'
import { t } from '@/common/i18n/i18n'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { captureFace, mayUseCamera, readPhoto, storeFace, takesFiles, takeStoredPhoto, textOf } from './camera'
import type { FaceCalls, FaceEvents } from './face.types'
import { FACE, type FaceAct } from './faceStatus'
import { registerText } from './registerText'

interface Host {
  isCourse: boolean
  /** Nothing is compared: the photo itself is what is wanted. */
  isPhotoOnly: () => boolean
  /**
   * Length of a row of failures after which the host is told.
   */
  failTimes: () => number
  emit: <Name extends keyof FaceEvents>(name: Name, ...values: FaceEvents[Name]) => void
  /** Opens the file input that asks for the front camera. */
  chooseFile: () => void
}

/** Seconds. */
const COUNTED = 5
/**
 * Codes of the service that lead to a state of their own when registering fails.
 */
const MISSING = 20100
const KNOWN = 90137
const UNSEEN = 20151
const REGISTERED_FOR = 2000

/** Takes the photo, stores it where the host wants that, registers it, and lets every failure be tried again. */
export function useFaceDialog({ isCourse, isPhotoOnly, failTimes, emit, chooseFile }: Host) {
  const state = reactive({
    faceVisible: false,
    userPhoto: '',
    dShowBtnStatus: FACE.READY as number,
    /** Stands instead of the state's own text. */
    otherMsg: '',
    isRegisterFaceed: false,
    /** Seconds until the next try. */
    countdown: 0,
    /** What the camera check has found. */
    camera: 'unknown' as 'unknown' | 'checking' | 'ready' | 'refused',
  })
  // Number of the failure that comes next, hence 1 at the start of a row.
  let fails = 1
  // The step that the retry button repeats; offerAgain and faceRegister replace it.
  let again = () => undefined as void
  let ticking: ReturnType<typeof setInterval> | undefined
  let registered: ReturnType<typeof setTimeout> | undefined
  /** Turns with each opening, closing and photo: what comes late belongs to none of them. */
  let turn = 0

  // Without a message the earlier one is cleared, so the state's own text shows again. Timers run
  // on: a countdown begun by leaveSoon outlives a change of state.
  function setShowBtnStatus(status: number, message = ''): void {
    state.dShowBtnStatus = status
    state.otherMsg = message
  }
  function stopTimers(): void {
    clearInterval(ticking)
    clearTimeout(registered)
    state.countdown = 0
  }
  function reset(): void {
    turn++
    fails = 1
    stopTimers()
    state.userPhoto = ''
    setShowBtnStatus(FACE.READY)
  }
  function open(status: number = FACE.READY): void {
    // Goes first, because it sets the state back to READY and would overwrite the status asked
    // for.
    reset()
    state.faceVisible = true
    setShowBtnStatus(status)
  }
  function close(): void {
    reset()
    state.faceVisible = false
  }

  // Shows 5, 4, 3, 2, 1 and calls end when it reaches 0, after five seconds. A countdown still
  // running is replaced, and its end is never called.
  function countDown(end?: () => void): void {
    stopTimers()
    state.countdown = COUNTED
    ticking = setInterval(() => {
      if (--state.countdown > 0) return
      clearInterval(ticking)
      end?.()
    }, 1000)
  }
  /** Too many tries at once would hold the line for all. */
  function offerAgain(step: () => void, failure: unknown, message = ''): void {
    again = step
    // Status 0 means that no answer came from the network; other failures count as not sent.
    setShowBtnStatus((failure as Partial<HttpFailure>)?.status === 0 ? FACE.NO_NETWORK : FACE.NOT_SENT, message)
    countDown()
  }

  async function store(photo: string): Promise<void> {
    const own = turn
    setShowBtnStatus(FACE.PROCESSING)
    try {
      const address = await storeFace(photo)
      // The state stays at PROCESSING until the host sets another one.
      if (own === turn) emit('onGetUserFaceFile', address)
    } catch (failure) {
      console.warn('face photo', failure)
      if (own === turn) offerAgain(() => void store(photo), failure)
    }
  }
  /** The host stores the photo of a course with its check. */
  async function take(photo: string): Promise<void> {
    state.userPhoto = photo
    setShowBtnStatus(FACE.PROCESSING)
    if (isCourse) emit('onImageTake', photo)
    else await store(photo)
  }

  /** The camera gave nothing that could be used: the member takes another one. */
  async function taken(taking: () => Promise<string>): Promise<void> {
    // Raised, not just read, so that an earlier photo still on its way is dropped. Storing then
    // reads the same turn, as it belongs to this photo.
    const own = ++turn
    stopTimers()
    setShowBtnStatus(FACE.PROCESSING)
    try {
      const photo = await taking()
      if (own === turn) await take(photo)
    } catch (failure) {
      console.warn('camera', failure)
      if (own === turn) setShowBtnStatus(FACE.WRONG, t('mrl.face.noPhoto'))
    }
  }
  async function takeOnPhone(): Promise<void> {
    const own = ++turn
    // Leaving the camera without a photo brings this state back.
    const before = state.dShowBtnStatus
    stopTimers()
    try {
      const address = await takeStoredPhoto(() => own === turn && setShowBtnStatus(FACE.PROCESSING))
      if (own !== turn) return
      if (!address) return setShowBtnStatus(before)
      state.userPhoto = address
      emit('onGetUserFaceFile', address)
    } catch (failure) {
      console.warn('camera', failure)
      if (own === turn) setShowBtnStatus(FACE.WRONG, t('mrl.face.noPhoto'))
    }
  }
  function photo(): void {
    if (takesFiles()) chooseFile()
    else if (isPhotoOnly()) void takeOnPhone()
    else void taken(captureFace)
  }

  /** The photo in hand becomes the member's face on file, and is compared then like any other. */
  async function faceRegister(): Promise<void> {
    // Not raised: registering belongs to the photo in hand, and a new photo or closing makes its
    // answer void.
    const own = turn
    setShowBtnStatus(FACE.VERIFYING)
    try {
      const { error_code: code } = await dispatch('addUpdateFace', { imageStr: textOf(state.userPhoto) })
      if (own !== turn) return
      // A refusal can also come in a successful answer, as a code other than 0.
      if (Number(code) !== 0) return setShowBtnStatus(FACE.WRONG, registerText(code))
      state.isRegisterFaceed = false
      // VERIFYING stays on show meanwhile. Closing or taking another photo clears this timer, so a
      // photo that is gone isn't compared.
      registered = setTimeout(() => emit('onFaceStartVerify', true), REGISTERED_FOR)
    } catch (failure) {
      if (own !== turn) return
      const code = codeOf(failure)
      // Without a code the service gave no reason, so the same photo may be sent again after the
      // countdown.
      if (!code) return offerAgain(() => void faceRegister(), failure)
      setShowBtnStatus(
        code === MISSING ? FACE.NOT_FOUND : code === KNOWN ? FACE.KNOWN : code === UNSEEN ? FACE.WRONG : FACE.NOT_SENT,
        registerText(code),
      )
      // NOT_SENT offers a retry button, which must repeat this step and not an older one. No
      // countdown was started here, so it works at once.
      again = () => void faceRegister()
    }
  }

  async function checkCamera(): Promise<void> {
    const own = turn
    state.camera = 'checking'
    setShowBtnStatus(FACE.WAITING)
    const isAllowed = await mayUseCamera()
    // Kept even when the dialog was closed meanwhile, since it tells about the device and not
    // about this turn.
    state.camera = isAllowed ? 'ready' : 'refused'
    if (own !== turn) return
    setShowBtnStatus(isAllowed ? FACE.READY : FACE.CAMERA_REFUSED)
    if (isAllowed) emit('cameraPass')
  }

  const acts: Record<FaceAct, () => void> = {
    checkCamera: () => void checkCamera(),
    photo,
    start: () => (state.isRegisterFaceed ? void faceRegister() : emit('onFaceStartVerify')),
    // Does nothing while seconds are left; at 0 the kept step runs.
    retry: () => void (state.countdown || again()),
    skip: () => emit('onSkipFaceVerify'),
    pass: () => emit('onFaceVerifyPass'),
    keepExam: () => emit('doKeepExam'),
    jump: () => emit('onJump'),
    audit: () => emit('onAudit'),
    goOn: () => emit('onPass'),
    review: () => emit('onFaceClose'),
    leave: () => emit('onFaceClose'),
  }

  const coverPlayers = (isCovered: boolean) => usePlayersStore().SET_HIDE_AUDIO(isCovered)
  watch(() => state.faceVisible, coverPlayers)
  // The watcher ends with the scope, so players still covered by an open dialog are released by
  // hand. The reset raises the turn and clears the timers, which keeps late answers from emitting.
  onScopeDispose(() => {
    if (state.faceVisible) coverPlayers(false)
    reset()
  })

  const { faceVisible, dShowBtnStatus, userPhoto, isRegisterFaceed } = toRefs(state)
  // The fields are refs tied to the state, so what a host writes to them, such as
  // isRegisterFaceed, is what the acts read.
  const calls: { [Name in keyof FaceCalls]: unknown } = {
    open,
    close,
    setShowBtnStatus,
    faceVisible,
    dShowBtnStatus,
    userPhoto,
    isRegisterFaceed,
    failed: (failure: unknown, message?: string) => offerAgain(() => emit('onRetryFace'), failure, message),
    // Shares the one countdown with the retries: whichever starts later replaces the other.
    leaveSoon: () => countDown(() => emit('onFaceClose')),
    updateFildNum(): void {
      // With failTimes at 3, calls one and two return here; the third emits and starts a new row.
      // Opening and closing start one too.
      if (fails++ < failTimes()) return
      fails = 1
      emit('onFaceContinuousFailFinish')
    },
    showFacePoint(): void {
      const points = ['mrl.1074162', 'mrl.1074163', 'mrl.1074164'].map((key, at) => `${at + 1}. ${t(key)}`)
      const message = [t('mrl.1074159') + t('mrl.colon'), ...points].join('\n')
      void alertBox({ title: t('mrl.105046'), message, messageAlign: 'left' })
    },
  }
  return { state, acts, calls, takeFile: (file: File) => void taken(() => readPhoto(file)) }
}
