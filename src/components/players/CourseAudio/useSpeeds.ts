/*
 * Holds the speed of a course's sound and the sheet that is open over it. A chosen label is kept,
 * turned into a number for the player and told over the bus; a wish for the list of speeds may
 * first be answered with a notice. Both paths share `sheet`, which a changed speed closes.
 */
import { ref } from 'vue'
import { bus } from '@/common/bus'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { saveNativeCache } from '@/common/session/phone'
import { keepStored, readStored } from '@/common/stored'
import type { AnyPlayer } from '../VideoPlayer/player.types'
import { rateOf } from '../VideoPlayer/playerConfig'
import type { Sheet } from '../VideoPlayer/useNativeSide'
import { useVideoSettings } from '../VideoPlayer/useVideoSettings'
import './ownTexts'

interface Host {
  player: () => AnyPlayer | undefined
  mayChange: () => boolean
  isBroast?: boolean
}

/** How fast a course is heard, and the sheets that ask for it. */
export function useSpeeds({ player, mayChange, isBroast }: Host) {
  const settings = useVideoSettings(() => [], mayChange, isBroast ? 'broastRateContinue' : 'audioRateContinue')
  const { state } = settings
  const sheet = ref<Sheet>('')
  const rate = () => rateOf(state.curSpeed)

  function onSetSpeed(label: string, isForced = false): void {
    // Compared before `keepSpeed`, which may itself change the current label.
    const isNew = label !== state.curSpeed
    settings.keepSpeed(label)
    if (!isNew && !isForced) return
    sheet.value = ''
    player()?.playbackRate?.(rate())
    bus.emit('changeSpeed', label)
  }

  /** Whoever asks for another speed for the first time on this phone reads first how the time is counted. */
  function openSheet(wanted: Sheet): void {
    // While the speeds are open, any call closes them, whatever sheet it wants.
    const isBack = sheet.value === 'rate'
    sheet.value = isBack ? '' : wanted
    const key = root.global.currentUser?.id ?? ''
    const kept = readStored<{ VIDEO_SPEED_OFF?: boolean }>(key, {})
    if (isBack || wanted !== 'rate' || kept.VIDEO_SPEED_OFF) return
    sheet.value = ''
    // Spreading `kept` saves the other values under the user's key. The sheet stays closed this
    // time, and the next wish opens it.
    keepStored(key, { ...kept, VIDEO_SPEED_OFF: true })
    saveNativeCache()
    void alertBox({ message: t('mrl.202410'), confirmButtonText: t(tipsMap.iknow) })
  }
  return { settings, sheet, rate, onSetSpeed, openSheet }
}
