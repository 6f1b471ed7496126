import type { SectionPlayOptions } from '@/contracts/course'
import type { FaceCheckGatherHour, NativePlayerEvent } from '@/contracts/players'
import type { PlayerProgress, VideoCalls } from '@/components/players/VideoPlayer/player.types'

/** What the course pages give to the section that plays a video. */
export interface CourseVideoProps {
  options?: Partial<SectionPlayOptions>
  /** For approvers: nothing is committed, skipping is free. */
  preview?: boolean
  /** Guests: nothing is committed. */
  isOpenPreview?: boolean
  /** Entrance; empty in the course pages' own flow. Any other commits no watched stretches, "outDetail" starts by itself. */
  frompage?: string
  isSupervise?: boolean
  needDisableProgressBar?: boolean
  needTriggerSupervise?: boolean
  showShareBtn?: boolean
  /** Not 0: faces are checked in this course, at these points of the section. */
  courseFaceOpen?: number
  faceCheckGatherHours?: FaceCheckGatherHour[]
}

export interface CourseVideoEvents {
  registerCourse: [opensLog: true]
  playerPlay: []
  playerLoadeddata: []
  /** The answer to the last commit of a video that has ended is there, whatever it says. */
  playerEnded: []
  timeUpdate: [second: number]
  playerPauseLessonLocation: [second: number]
  resetStartTime: [hasEnded: true]
  onPreviewEnd: []
  commitSuperviseVideoProgress: [progress: SuperviseProgress]
  changeOrientation: [isFullscreen: boolean]
  beginLearning: [click: unknown, chapter: unknown, section: unknown]
  superviseTriggerTimer: [second: number]
  timeoutReset: []
  timeoutCallback: []
  videoBack: []
  videoChangeAudio: []
  clickBarrageAddOne: [question: Partial<NativePlayerEvent>]
  /** A question of the video has opened or closed. */
  showExercisePage: [isOpen: boolean]
}

export interface SuperviseProgress {
  /** Seconds. */
  lessonLocation: number
  studyTime: number
  /** Log of the supervised subject. */
  logId?: string
  isBeforeDestroy: boolean
}

/** The component that checks faces joins through the slot "face": `<CourseFaceVerification :ref="host.join" v-bind="host" />`. */
export interface FaceCheck {
  onTimeUpdate: (second: number) => void
  closeFace: () => void
}
export interface FaceHost {
  join: (face: unknown) => void
  pause: () => void
  play: () => void
  /** Forced, it also commits while a face is being checked. */
  commitProgress: (flush?: boolean, isBeforeDestroy?: boolean, isForced?: boolean) => void
  changeFaceVerifing: (isChecking: boolean) => void
}

/** What the course pages call on the section (`useTemplateRef<CourseVideoCalls>`). */
export interface CourseVideoCalls extends Pick<
  VideoCalls,
  | 'destroyVideo'
  | 'showTipInPip'
  | 'getPlayerStatus'
  | 'getVideoCurrentTime'
  | 'controlButtonClick'
  | 'toSeek'
  | 'closeModal'
> {
  getProgress: () => PlayerProgress | undefined
  /** A new study log begins to count. What was learned before and isn't accepted yet still reaches the service. */
  resetLearnTime: () => void
  /** Tells what was learned until now. */
  commitProgress: () => void
  /** The controls over the video have come or gone. */
  handleShowStudyBar: (isShown: boolean) => void
  doPlay: () => void
  /** Pauses and leaves full screen. */
  doPause: () => void
  pause: () => void
  setVideoPlayerPause: () => void
  /** Nobody seems to watch. */
  timeout: () => void
  hidePlayerButton: () => void
  showPlayerButton: () => void
  closeFaceModal: () => void
  /** The learned time of the whole course is written now. */
  progressUpdate: () => void
  /** Set it to false while a dialog of the page is open: no commit leaves meanwhile. */
  needCommit: boolean
  /** Second of the video. */
  readonly currentTime: number
  /** The learner may change the speed. */
  readonly playbackRatesSwitch: boolean
}
