import type { PlayerProgress, VideoCalls } from '@/components/players/VideoPlayer/player.types'
import type { FaceCheckGatherHour } from '@/contracts/players'

/** A section that plays a medium, as far as its progress is concerned. */
export interface MediaSection {
  player: () => VideoCalls | null
  /** Seconds of the medium. */
  totalTime: () => number
  /** The watched stretches are told in the course pages' own flow only. */
  tellsStretches: () => boolean
  /** Nobody's progress is kept: approvers, guests, trials, a section that may not be studied. */
  isBarred: () => boolean
  /** It has ended, and its last commit is answered or has to wait for the network. */
  ended: () => void
  isSupervise: () => boolean
  /** A supervised section tries to commit. */
  supervised: (reading: PlayerProgress, studyTime: number, isBeforeDestroy: boolean) => void
  faceChecks: () => readonly FaceCheckGatherHour[]
  /** Seconds that the section adds to the learned time. */
  extraTime: () => number
}
