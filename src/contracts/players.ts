import type { CourseRule } from './course'

/** Watched stretches as JSON text of [start, span] in whole seconds, both ends included (span + 1 seconds). */
export type CompletedLocation = string
export type WatchedStretch = [start: number, span: number]

/** One rendition of a video. */
export interface VideoSource {
  /** The rendition's own attachment. */
  id: string
  /** 0 standard, 2 high, 11 source quality, 4 the sound alone. */
  def: number
  name?: string
  path: string
  m3u8Path?: string
  size?: number
}

/** The company's settings of the players. `show`, `open`: 1 is on. */
export interface PlayerConfig {
  /** Rates that are offered; `select` is the one at the start. */
  speed?: Record<string, number | string>
  definition?: { sd?: number | string; hd?: number | string; od?: number | string; select?: 'sd' | 'hd' | 'od' }
  autoPlay?: { show?: number | string; open?: number | string }
  /** Moves on to the next section after `time` seconds. */
  autoCut?: { show?: number | string; open?: number | string; time?: number | string }
}

/** What a page gives to a player. The player never changes the record. */
export interface PlayerOptions {
  /** The first is played; one that begins with "file:" lies on the phone. */
  sources: { src: string; type?: string }[]
  type?: string
  sourcesList?: VideoSource[]
  /** Bytes. */
  size?: number
  /** Second to begin at. */
  start?: number | string
  autoplay?: boolean
  poster?: string
  imgCover?: string
  /** CSS length of the player in portrait. */
  customHeight?: string
  id?: string
  attachmentId?: string
  resourceId?: string
  /** Without it no position is remembered. */
  courseId?: string
  needM3U8Token?: '1' | 1
  cloudFileOpenFlag?: boolean
  showSetBtn?: boolean
  /** 1: no dragging ahead. */
  skipStatus?: number
  finishStatus?: number
  subtitlePath?: string
  webvttPath?: string
  showBarrageBtn?: boolean
  hasBarrage?: boolean
  totalTime?: number
  courseRule?: CourseRule
  completedLocation?: CompletedLocation
  useNewRule?: boolean
  aloneSpeed?: number
  changeDurationTime?: number
  showShareBtn?: boolean
  isVIPPreview?: boolean
  isShowAudioIcon?: boolean
  disableDragProgress?: boolean
  hidePipBtnFlag?: boolean
  playerConfig?: PlayerConfig
  playsinline?: boolean
  height?: number
  muted?: boolean
  controls?: boolean
  loop?: boolean
  language?: string
  orientionNum?: number
}

/** What a native player is started with, as JSON text. */
export interface NativePlayerLoadRequest {
  routeFlag: boolean
  courseRouteFlag: boolean
  options: PlayerOptions & {
    userid: string
    m3u8tokenUrl: string
    muCompanyNameHeader: string
    ifOpenPreview?: boolean
  }
  sourceList: VideoSource[]
  hostUrl: string
  cdnHostUrl?: string
  alivideoflag?: boolean
}

/** What a native player answers, as JSON text; `code` tells which fields come. */
export interface NativePlayerEvent {
  code: number
  /** Progress: "<duration>&<position>" in seconds. Idle check: "0" when the time ran out. */
  data?: string
  currentTime?: number | string
  videoRate?: number
  videoDef?: number
  content?: string
  id?: string
  askTime?: number
}

/** What the course page writes on a native player's last picture, as JSON text. */
export interface PlayEndTexts {
  playerEndText: string
  playAgainText: string
  playNextOrCloseText: string
  /** The next section or course starts by itself after `time` seconds. */
  isOpenTimer: boolean
  time: number
}

/** A point of a section at which the member's face is checked. */
export interface FaceCheckGatherHour {
  /** Second. */
  gatherHour: number
  compensateGatherHours?: number[] | string
  /** Set once passed. */
  status?: boolean | number
  /** 1 waits for an audit, 2 approved. */
  auditStatus?: number | boolean
}

/** Between the course page and its players. */
export type CourseBusMessage =
  | { type: 'addNote'; value: { addNote: true; currentTime: number } | { addNote: false } }
  | { type: 'playSection'; value: 'current' | 'next' }
  | { type: 'openShareModal' | 'startPip' | 'exitPip' | 'showBookMarkModal'; value?: undefined }
  /** To the players: the text of `PlayEndTexts`. */
  | { type: 'transferTextToApp'; value: string }
