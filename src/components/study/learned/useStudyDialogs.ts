import { bus } from '@/common/bus'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { StudiedPlayer } from './media.types'

/** Notices about progress: the video stands still and no commit leaves until the member has read them. */
export function useStudyDialogs(state: { needCommit: boolean }, player: () => StudiedPlayer | null) {
  async function tell(text: keyof typeof tipsMap, button: 'iknow' | 'gotIt'): Promise<void> {
    state.needCommit = false
    player()?.setVideoPlayerPause()
    await alertBox({ title: t(tipsMap.title), message: t(tipsMap[text]), confirmButtonText: t(tipsMap[button]) })
    state.needCommit = true
    player()?.closeModal?.()
  }
  return {
    tellLimit: (text: 'errorTips1' | 'errorTips2') => tell(text, 'gotIt'),
    /** The bar goes back to what the service accepted last, unless another section is on screen by then. */
    async tellRefusal(text: keyof typeof tipsMap, isOpen: () => boolean): Promise<void> {
      player()?.showTipInPip?.(1)
      await tell(text, 'iknow')
      if (isOpen()) bus.emit('reInitCanvasArray', usePlayersStore().prevCompletedLocation)
    },
  }
}
