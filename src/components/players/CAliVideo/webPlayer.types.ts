export type WebPlayerEvent =
  | 'ready'
  | 'loadeddata'
  | 'play'
  | 'pause'
  | 'ended'
  | 'timeupdate'
  | 'error'
  | 'showBar'
  | 'hideBar'

/** What plays in the page: our own player, or one from outside. */
export interface WebPlayer {
  play: () => void
  pause: () => void
  paused: () => boolean
  seek: (second: number) => void
  getCurrentTime: () => number
  getDuration: () => number
  setSpeed: (rate: number) => void
  /** Loads another address and goes on playing if it was. */
  loadByUrl: (address: string) => void
  getSourceUrl: () => string
  setPlayerSize: (width: string, height: string) => void
  setCover: (address: string) => void
  /** "loading", "playing", "pause", "ended" … */
  getStatus: () => string
  on: (event: WebPlayerEvent, handler: () => void) => void
  dispose: () => void
}

/** Our own player tells its element too; the element knows it as `player`, so that pages can pause whatever plays. */
export interface OwnPlayer extends WebPlayer {
  tag: HTMLVideoElement
}

/** What a player from outside is built with. */
export interface OutsideOptions {
  /** Of the element that it draws into. */
  id: string
  width: string
  height: string
  cover?: string
  autoplay?: boolean
  vodRetry: number
  thumbnailUrl?: string
  controlBarVisibility: 'never' | 'click'
  source: string
}
