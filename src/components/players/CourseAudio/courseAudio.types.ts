import type { AnyPlayer, VideoCalls, VideoEvents } from '../VideoPlayer/player.types'

declare module '@/common/bus' {
  interface BusEvents {
    /** The sound of a course plays at another speed: a label such as "1.5X". */
    changeSpeed: [label: string]
  }
}

/**
 * What a host gives to the player of a course's sound. Another `src` goes on in the same media element: a locked phone
 * lets no other begin. Learned time counts from 0 then, once what the host took down with the old section has read it.
 */
export interface AudioPlayerOptions {
  src: string
  type?: string
  /** Second to begin at. */
  start?: number | string
  /** On, unless it says no. */
  autoplay?: boolean
  /** Seconds. */
  totalTime?: number
  /** With it the place is remembered while there is no network, by `attachmentId` or else by `resourceId`. */
  courseId?: string
  attachmentId?: string
  resourceId?: string
  /** The controls have a button for the settings. */
  showSetBtn?: boolean
  subtitlePath?: string
  /** Listening to a whole course has a speed of its own. */
  isBroast?: boolean
  /** Bytes. */
  size?: number
  /** CSS length. */
  customHeight?: string
  name?: string
}

/**
 * `pause`: true within its last seconds. `playerTimeupdate` comes before the time is counted. The root event "changeSpeed"
 * tells a new speed. What the host puts into the default slot lies over the player.
 */
export interface CourseAudioEvents extends Pick<
  VideoEvents,
  | 'commit'
  | 'pause'
  | 'playerPlay'
  | 'resume'
  | 'playerEnded'
  | 'playerTimeupdate'
  | 'touchSeek'
  | 'handleShowStudyBar'
  | 'timeoutReset'
  | 'timeoutCallback'
  | 'superviseTriggerTimer'
  | 'ready'
  | 'play'
  | 'ended'
> {
  playerLoadeddata: [player: AnyPlayer]
}

/** What hosts call (`useTemplateRef<CourseAudioCalls>`); it is all that `useMediaStudy` asks of a player. */
export interface CourseAudioCalls extends Pick<
  VideoCalls,
  | 'progressAPI'
  | 'resetLearnTime'
  | 'getVideoCurrentTime'
  | 'toSeek'
  | 'replayPlay'
  | 'continuePlay'
  | 'timeout'
  | 'getPlayerStatus'
> {
  setAudioPlayerPause: () => void
  /** The same, by the name that videos have for it. */
  setVideoPlayerPause: () => void
  /** Somebody has said that they still listen. */
  timeoutCallback: () => void
  destoryVideo: () => void
  /** A label such as "1.5X"; `isForced`: also when it is the current one. */
  onSetSpeed: (label: string, isForced?: boolean) => void
  /** Opens the list of speeds, without the settings before it. */
  showSpeeds: () => void
}
