import { watch } from 'vue'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { root } from '@/common/root'
import type { PlayerSwitches } from './player.types'

/** Whether turning the phone fills the screen. On mobile data it doesn't until the video has loaded. */
export function useTurning(switches: PlayerSwitches, leave: () => void) {
  /** Only these containers tell which network it is. */
  const knowsNetwork = hasContainer() && !isHarmony
  const isOffWifi = () => knowsNetwork && !root.isWifiNetwork
  let avtiveGravity = !isOffWifi()
  function forbidOffWifi(): void {
    if (!isOffWifi()) return
    leave()
    avtiveGravity = false
  }
  watch(() => root.isWifiNetwork, forbidOffWifi)
  return {
    mayTurn: () => !switches.noGravity && !switches.showTestPage && (avtiveGravity || !isOffWifi()),
    allow: () => void (avtiveGravity = true),
    forbidOffWifi,
  }
}
