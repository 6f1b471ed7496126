import type { VideoCalls } from '@/components/players/VideoPlayer/player.types'
import type { CourseSection } from '@/contracts/course'

/** What the parts of the guide know of the video that they lie over. */
export interface GuideHost {
  section: () => Partial<CourseSection>
  player: () => VideoCalls | null
  /** As the chapter list shows it. */
  finishStatus: () => number
  /** For approvers: questions open with their answers. */
  isPreview: () => boolean
  isFullscreen: () => boolean
}

/** What the section that plays a video calls on its guide. */
export interface GuideCalls {
  onTimeupdate: (second: number, isPlaying: boolean) => void
  onLoaded: () => void
  /** The questions that float over the video move with it. */
  play: () => void
  pause: () => void
  toggleBarrage: (isOpen: boolean) => void
  showKnowledgeModal: () => void
  onSkipOuter: () => void
}
