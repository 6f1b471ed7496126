import { useEventListener } from '@vueuse/core'
import { nextTick, onActivated, onBeforeUnmount, onDeactivated, ref, shallowRef, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { PlayerOptions } from '@/contracts/players'
import { isAtEnd, keepPosition, positionOf, takePosition } from '../CAudio/playPositions'
import type { AnyPlayer, PlayerEvents, PlayerProgress, VideoEvents } from './player.types'
import { makeStudyClock, makeSuperviseClock } from './studyClock'

export type Tell = <K extends keyof VideoEvents>(name: K, ...args: VideoEvents[K]) => void
type Handlers = { [K in keyof PlayerEvents]: (...args: PlayerEvents[K]) => void }

const NEAR_END = 3
/** Native players only take a jump once they play. */
const NATIVE_SETTLE = 500
/** Pages over the course from which the member comes back to the video. */
const SHORT_VISITS = ['topicDetails', 'course-detail-photo']

interface Host {
  options: () => PlayerOptions
  isWeb: () => boolean
  /** Goes on while the phone is locked: members listen on their way to work. */
  isSound?: boolean
  /** Each second of supervised play is told. */
  isWatched: () => boolean
  tell: Tell
  /** Milliseconds that were heard since the last update, while the phone lets few of them through. */
  heard?: () => number
}

/** Follows the player in use: what was learned, where it stands, and where it goes on after a break. */
export function usePlayback({ options, isWeb, isSound = false, isWatched, tell, heard }: Host) {
  const keepAwake = (on: boolean) =>
    void (isSound || dispatch('controlDeviceAwake', on).catch((error: unknown) => console.info('phone', error)))
  const player = shallowRef<AnyPlayer>()
  const playing = ref(true)
  const clock = makeStudyClock(() => tell('commit'))
  const position = () => Number(player.value?.currentTime?.()) || 0
  const duration = () => Math.floor(Number(player.value?.duration?.()) || 0)
  const superviseClock = makeSuperviseClock(() => tell('superviseTriggerTimer', Math.floor(position())))
  let progress: PlayerProgress | undefined
  /** Where this video goes on when it is loaded again: in another quality, after a failure, after the warning about mobile data. */
  let place = 0
  let hasEnded = false
  /** It goes on when the member is back on this page. */
  let wasPlaying = false
  let seeking: ReturnType<typeof setTimeout> | undefined

  const media = () => ({
    courseId: options().courseId,
    attachmentId: options().attachmentId,
    resourceId: options().resourceId,
  })
  function leavePlace(): void {
    if (!player.value) return
    place = position()
    keepPosition(media(), place)
  }
  const leavePlaceOffline = () => void (root.isConnectNetwork || leavePlace())

  function begin(): void {
    const left = Math.floor((isSound ? positionOf(media()) : takePosition(media())) || place)
    const known = left || (hasEnded ? 0 : Math.floor(Number(options().start) || 0))
    // A native player may not know its length yet.
    const wanted = isAtEnd(known, duration() || options().totalTime) ? 0 : known
    clearTimeout(seeking)
    if (left && !isWeb()) seeking = setTimeout(() => player.value?.seek(wanted), NATIVE_SETTLE)
    else player.value?.seek(wanted)
  }
  /** A web player that may not start by itself is asked, not believed. */
  const isPlaying = () => Boolean(player.value) && (player.value?.paused ? !player.value.paused() : playing.value)
  function settle(): void {
    playing.value = false
    const total = duration()
    if (player.value) tell('pause', total > 0 && total - Math.floor(position()) <= NEAR_END)
    clock.pause()
    superviseClock.reset()
    keepAwake(false)
  }
  const on: Handlers = {
    ready(made) {
      player.value = made
      keepAwake(true)
      tell('ready', made)
    },
    loadeddata(made) {
      player.value = made
      tell('playerLoadeddata')
      if (options().autoplay === false && !isWeb()) playing.value = false
      begin()
    },
    play(made) {
      // It was still loading when the member went on: nobody could stop it there.
      if (isWeb() && isLeft()) {
        wasPlaying = true
        return void made.pause()
      }
      hasEnded = false
      playing.value = true
      clock.start(Date.now())
      keepAwake(true)
      tell('playerPlay')
      tell('resume')
      tell('play', made)
    },
    pause: settle,
    ended(made) {
      place = 0
      hasEnded = true
      // Perhaps in the small window, behind another page.
      wasPlaying = false
      tell('playerEnded')
      tell('ended', made)
      keepAwake(false)
    },
    timeupdate(made) {
      tell('playerTimeupdate', made)
      // A file that is being loaded stands at 0 first.
      place = position() || place
      const now = Date.now()
      if (isWatched()) superviseClock.tick(now)
      clock.tick(now, heard?.())
    },
    videoprogressflush: () => tell('pause', true),
  }

  const isLeft = useLeft()
  /** An answer that comes late starts nothing behind another page; the phone's small window goes along. */
  function play(): void {
    if (isLeft() && !usePlayersStore().isVideoPip) wasPlaying = true
    else player.value?.play()
  }
  const pause = () => player.value?.pause()
  function seek(second: number): void {
    player.value?.seek(second)
  }

  /** The container puts the app into the background, and brings it back. */
  let isInterrupted = false
  useEventListener(document, 'pause', () => {
    leavePlaceOffline()
    isInterrupted = isPlaying() && !isSound
    if (isInterrupted) pause()
  })
  useEventListener(document, 'resume', () => {
    if (!isPlaying() && isInterrupted) play()
  })

  onDeactivated(() => {
    wasPlaying = isPlaying()
    const isShortVisit = SHORT_VISITS.includes(String(currentPage().name)) || useStudyStore().course.clickAttachmentFlag
    if (isShortVisit) leavePlace()
    else leavePlaceOffline()
  })
  onActivated(() => {
    if (wasPlaying) play()
    wasPlaying = false
  })
  watch(
    () => usePlayersStore().attachmentsPausePLay,
    (isAsked) => {
      if (!isAsked || !player.value) return
      // Taken back once every player on the page has heard it.
      void nextTick(() => usePlayersStore().ATTACHMENT_PAUSE_PLAY(false))
      pause()
    },
  )
  onBeforeUnmount(() => {
    clearTimeout(seeking)
    // The place of a sound stays remembered: it is kept up to date.
    if (isSound && positionOf(media())) leavePlace()
    else leavePlaceOffline()
    keepAwake(false)
  })

  return {
    player,
    on,
    play,
    pause,
    seek,
    isPlaying,
    leavePlace,
    /** The phone's player is let go: it tells nothing more, and another one goes on from here. */
    release(): void {
      leavePlace()
      pause()
      playing.value = wasPlaying = false
      keepAwake(false)
    },
    /** Another video takes this one's place. */
    forget(): void {
      place = 0
      hasEnded = false
      progress = undefined
      player.value = undefined
    },
    getVideoCurrentTime: position,
    resetLearnTime: clock.reset,
    progressAPI(): PlayerProgress | undefined {
      if (player.value)
        progress = { studyTime: clock.seconds(), currentTime: Math.floor(position()), duration: duration() }
      return progress
    },
  }
}
export type Playback = ReturnType<typeof usePlayback>
