import type { PlayerProgress, VideoCalls } from '@/components/players/VideoPlayer/player.types'
import type { FaceCheckGatherHour } from '@/contracts/players'

/** What progress asks of a player. Only those with a picture show it, and have something over them to close. */
export type StudiedPlayer = Pick<
  VideoCalls,
  'progressAPI' | 'resetLearnTime' | 'replayPlay' | 'continuePlay' | 'setVideoPlayerPause'
> &
  Partial<Pick<VideoCalls, 'updateCompletedProgress' | 'closeModal' | 'showTipInPip'>>

/** A section that plays a medium, as far as its progress is concerned. */
export interface MediaSection {
  player: () => StudiedPlayer | null
  /** A document that is read out is told as a document. */
  kind?: 'video' | 'doc'
  /** Under which refusals are reported. */
  tag?: string
  /** Seconds of the medium. */
  totalTime: () => number
  /** The watched stretches are told in the course pages' own flow only. */
  tellsStretches: () => boolean
  /** Nobody's progress is kept: approvers, guests, trials, a section that may not be studied. */
  isBarred: () => boolean
  /** It has ended, and its last commit is answered or has to wait for the network. */
  ended: () => void
  isSupervise?: () => boolean
  /** A question lies over it: notices about progress wait for the next commit. */
  isAsking?: () => boolean
  /** A supervised section tries to commit. */
  supervised?: (reading: PlayerProgress, studyTime: number, isBeforeDestroy: boolean) => void
  faceChecks?: () => readonly FaceCheckGatherHour[]
  /** Seconds that the section adds to the learned time. */
  extraTime: () => number
}
