import type { CourseBusMessage, NativePlayerEvent } from '@/contracts/players'

type Seconds = number

/** What drives a video, in the page or in the phone's own player: it comes with "ready" and again with "loadeddata". */
export interface ConcretePlayer {
  play: () => void
  pause: () => void
  seek: (second: Seconds) => void
  /** Native players give their last report as text; the web player knows nothing before "loadeddata". */
  duration?: () => number | string
  /** With a second it seeks. */
  currentTime?: (second?: Seconds) => number | string | undefined
  src?: unknown
}

/** Only in the page. */
export interface WebPlayerCalls {
  playbackRate: (rate: number) => void
  /** Raises "videoprogressflush", then loads another address into the same player. */
  setSrc: (address: string, attachmentId?: string) => void
  paused: () => boolean
  setPlayerSize: (width: string, height: string) => void
  setCover: (address: string) => void
  getStatus: () => string
}

/** Only in the phone's own players. Everything travels as text. */
export interface NativePlayerCalls {
  courseTimeTip: () => void
  closeCourseCatalog: () => void
  transferPlayEndText: (texts: string) => void
  setSpeed: (rate: number) => void
  setDefinition: (code: number) => void
  /** 0: something of the page lies over the player; 1: it has gone. */
  controlButtonClick: (state: 0 | 1) => void
  showTipInPip: (kind: number | string) => void
  updateCompletedProgress: (stretches: string) => void
  showWillEnterInteractiveTip: (value?: unknown) => void
  showInteractiveQuizzes: (value?: unknown) => void
  showKnowledgeSegment: (name: string) => void
  closeInteractiveModal: (value?: unknown) => void
  addBarrageList: (items: string) => void
  taskDispatcher: (code: number, list?: unknown[]) => void
}

export type AnyPlayer = ConcretePlayer & Partial<WebPlayerCalls> & Partial<NativePlayerCalls>

/** Events of every player; the payload is the player itself. */
export interface PlayerEvents {
  ready: [player: AnyPlayer]
  loadeddata: [player: AnyPlayer]
  play: [player: AnyPlayer]
  pause: [player: AnyPlayer]
  ended: [player: AnyPlayer]
  timeupdate: [player: AnyPlayer]
  /** Progress is written at once. */
  videoprogressflush: []
}

/** What the phone's own players report besides. */
export interface NativePlayerEvents extends PlayerEvents {
  fullscreen: []
  videoBack: []
  videoChangeAudio: []
  timeoutCallback: []
  timeoutReset: []
  showCatalog: []
  openShareModal: []
  playNextSection: []
  playAgain: []
  startPip: []
  exitPip: []
  clickKnowledgeSegment: []
  clickInteractiveLearningSkip: []
  addNote: [note: { addNote: true; currentTime: number | string } | { addNote: false }]
  openSettingModal: [event: NativePlayerEvent]
  clickBarrageAddOne: [item: Partial<NativePlayerEvent>]
}

/** The course page's event hub, provided to its players as `courseBus`. */
export interface CourseBus {
  on: (name: 'toChildrenEvent' | 'toParentEvent', handler: (message: CourseBusMessage) => void) => void
  off: (name: 'toChildrenEvent' | 'toParentEvent', handler: (message: CourseBusMessage) => void) => void
  emit: (name: 'toChildrenEvent' | 'toParentEvent', message: CourseBusMessage) => void
}

/** Whole seconds: learned since the last reset, where it stands, how long it is. */
export interface PlayerProgress {
  studyTime: number
  currentTime: number
  duration: number
}

/** What pages and the course section call. What the player in use doesn't offer does nothing. */
export interface VideoCalls {
  /** Nothing before the first player; afterwards the last reading. */
  progressAPI: () => PlayerProgress | undefined
  /**
   * Learned time stays until somebody takes it off, also when the video stops at its end: take off the seconds that an
   * accepted commit carried, and all of it (no number) where the count restarts.
   */
  resetLearnTime: (carried?: number) => void
  getVideoCurrentTime: () => number
  toSeek: (second: number) => void
  replayPlay: () => void
  continuePlay: () => void
  setVideoPlayerPause: () => void
  /** Nobody seems to watch: pauses and asks. */
  timeout: () => void
  /** Lets go of the phone's player, before the page leaves the video. */
  destroyVideo: () => void
  exitScreen: () => void
  hideModal: (tap: Event) => void
  closeModal: () => void
  /** Native players: a sheet of the page lies over them (true), or has gone. */
  controlButtonClick: (isOpen: boolean) => void
  updateCompletedProgress: (stretches: string) => void
  showWillEnterInteractiveTip: (value?: unknown) => void
  showInteractiveQuizzes: (value?: unknown) => void
  closeInteractiveModal: (value?: unknown) => void
  showKnowledgeSegment: (name: string) => void
  showTipInPip: (kind: number | string) => void
  addBarrageList: (items: string) => void
  /** The web player alone. */
  setVideoCover: (address: string) => void
  getPlayerStatus: () => string | undefined
}

/** What a page's player is told beside its options. */
export interface PlayerSwitches {
  /** "h5" forces the web player. */
  playerType?: string
  watermarkOpen?: boolean
  /** The learner may change the speed. */
  playbackRatesSwitch?: boolean
  isSupervise?: boolean
  /** With `isSupervise`: tells about each second that is played. */
  needTriggerSupervise?: boolean
  needDisableProgressBar?: boolean
  /** Turning the phone never fills the screen. */
  noGravity?: boolean
  /** A quiz lies over the video: turning the phone is ignored. */
  showTestPage?: boolean
}

/** What both layers of the player tell the page. */
export interface VideoEvents {
  /** Learned time has reached a whole minute. */
  commit: []
  /** `isNearEnd`: within 3 s of the end, or progress must be written now. */
  pause: [isNearEnd: boolean]
  playerEnded: []
  playerLoadeddata: []
  playerTimeupdate: [player: AnyPlayer]
  playerPlay: []
  resume: []
  superviseTriggerTimer: [second: number]
  /** The learner has given a sign; has confirmed the question whether somebody is there. */
  timeoutReset: []
  timeoutCallback: []
  /** The progress bar is held. */
  touchSeek: [isHeld: boolean]
  changeOrientation: [isLandscape: boolean]
  /** The web player's controls have come or gone. */
  handleShowStudyBar: [isShown: boolean]
  videoBack: []
  videoChangeAudio: []
  beginLearning: [click: unknown, chapter: unknown, section: unknown]
  skip: []
  showSegmentModal: []
  clickBarrageAddOne: [item: Partial<NativePlayerEvent>]
  /** The web player's switch for the questions that float over the picture. */
  toggleBarrage: [isOpen: boolean]
  ready: [player: AnyPlayer]
  play: [player: AnyPlayer]
  ended: [player: AnyPlayer]
  'start-player': []
}
