import type { ApplicationEntry, BlockParams } from '@/contracts/engine'

/** An application as the block shows it; the settings panel edits these. */
export interface ShownApplication extends ApplicationEntry {
  icon?: string
  /** It has a picture in place of an icon. */
  isImg?: boolean
  iconImage?: string
  /** For the style of turning pictures. */
  image?: string
  /** The panel offers a source for it, and a dot. */
  source?: boolean
  configDot?: boolean
  dot?: boolean
}

export interface ApplicationBlockSettings extends BlockParams {
  nameShow?: boolean
  name?: string
  /** "1" icons, "2" pictures that turn, "3" a list. */
  style?: string
  /** Over how many lines the icons spread; what has no room there is swiped to. */
  lineNum?: string
  appNameShow?: boolean
  applist?: ShownApplication[]
}
