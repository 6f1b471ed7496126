import type { TimeValue } from '@/common/format/time'

/** One picture of a gallery. */
export interface GalleryItem {
  /** An address, or the path of a stored picture. */
  src: string
  /** Pixels; missing, they are read from the picture. */
  w?: number
  h?: number
  /** Shown above the pictures, with the time. */
  name?: string
  createTime?: TimeValue
}
