/** What a page gives to the player. */
export interface AudioOptions {
  src?: string
  /** Second to begin at. */
  start?: number
  /** Plays without a tap, where the web view lets it. */
  autoplay?: boolean
  /** The element's own controls. */
  controls?: boolean
  /** Bytes. */
  size?: number
  /** Of the disc's area, in pixels. */
  height?: number
  /** With it the place is remembered while there is no network. */
  courseId?: string
  attachmentId?: string
  resourceId?: string
  [field: string]: unknown
}
