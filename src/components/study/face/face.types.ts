/** What the host of the face dialog hears. */
export interface FaceEvents {
  /** The camera may be used. */
  cameraPass: []
  /** A photo as a data address; the host stores it (in courses). */
  onImageTake: [photo: string]
  /** A photo that is stored already, with its address. */
  onGetUserFaceFile: [address: string]
  /** The member wants the photo compared; true right after their face was registered. */
  onFaceStartVerify: [isRegistered?: boolean]
  /** Once more what the host did last. */
  onRetryFace: []
  onFaceVerifyPass: []
  onSkipFaceVerify: []
  doKeepExam: []
  /** `continuousFailTimes` failures one after the other. */
  onFaceContinuousFailFinish: []
  onJump: []
  onAudit: []
  onPass: []
  /** The member closes it: nothing was passed. */
  onFaceClose: []
}

/** What hosts call on it (`useTemplateRef<FaceCalls>`). */
export interface FaceCalls {
  /** Shows the dialog, in a state of `FACE`. */
  open: (status?: number) => void
  /** Hides it and forgets the photo. */
  close: () => void
  /** Tells how a photo succeeds. No host asks for it yet. */
  showFacePoint: () => void
  setShowBtnStatus: (status: number, message?: string) => void
  /** The host's own request failed: the member may try it again in a moment. Without a message it was the photo's. */
  failed: (failure: unknown, message?: string) => void
  /** Closes by itself after five seconds: there is nothing to do here but wait. */
  leaveSoon: () => void
  /** Counts one more failure. */
  updateFildNum: () => void
  readonly faceVisible: boolean
  readonly dShowBtnStatus: number
  /** An address; the host may bring back an earlier one. */
  userPhoto: string
  /** The member's face isn't on file: the next photo becomes it. */
  isRegisterFaceed: boolean
}
