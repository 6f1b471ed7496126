/*
 * Builds the calls for pages by combining playback, the native side and the idle prompt. Most pass
 * straight through; the others fix an order of steps or choose between the web and the native
 * player.
 */
import { VIDEO_CONST } from '@/bridge/plugins/videoConst'
import type { VideoCalls } from './player.types'
import { useIdlePrompt } from './useIdlePrompt'
import type { NativeSide } from './useNativeSide'
import type { Playback } from './usePlayback'

interface Host {
  playback: Playback
  nativeSide: NativeSide
  isWeb: () => boolean
  exitScreen: () => void
  /** Leaves the full screen and stops listening to the phone's turns. */
  standUp: () => void
  released: () => void
  /** Lists, sheets and the catalogue. */
  closeAll: () => void
  continueStudy: () => void
}

/** What pages can ask of a video. */
export function useVideoCalls({
  playback,
  nativeSide,
  isWeb,
  exitScreen,
  standUp,
  released,
  closeAll,
  continueStudy,
}: Host): VideoCalls {
  const { player, play, pause, seek, isPlaying } = playback
  const { native, closeCatalog } = nativeSide
  const isSomebodyThere = useIdlePrompt()
  return {
    ...nativeSide.calls,
    exitScreen,
    progressAPI: playback.progressAPI,
    resetLearnTime: playback.resetLearnTime,
    getVideoCurrentTime: playback.getVideoCurrentTime,
    continuePlay: play,
    setVideoPlayerPause: pause,
    toSeek(second) {
      if (!isPlaying()) play()
      seek(second)
    },
    replayPlay() {
      seek(0)
      play()
    },
    async timeout() {
      pause()
      // The native call returns no answer here: it arrives later as the player's timeoutCallback
      // event. The web prompt is awaited, and its answer is dropped if the player has been
      // unmounted meanwhile.
      if (!isWeb()) native('courseTimeTip')()
      else if (await isSomebodyThere()) continueStudy()
    },
    destroyVideo() {
      // Comes first because it reads the position and pauses, which needs a player that has not
      // yet been told to release.
      playback.release()
      native('taskDispatcher')(VIDEO_CONST.RELEASE)
      standUp()
      released()
    },
    hideModal(tap) {
      // Only the marked element itself counts; a tap on something inside it closes nothing.
      if ((tap.target as Element | null)?.matches('.click-to-close')) closeAll()
    },
    closeModal: closeCatalog,
    setVideoCover: (address) => player.value?.setCover?.(address),
    getPlayerStatus: () => player.value?.getStatus?.(),
  }
}
