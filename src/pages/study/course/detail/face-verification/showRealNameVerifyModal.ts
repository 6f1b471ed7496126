import { mountOver } from '@/common/navigation/mountOver'
import type { RealName } from './faceVerification.api'
import RealNameVerifyModal from './RealNameVerifyModal.vue'

// No page needs this yet.

/** Asks over any page whose identity card the photo is compared with. Resolves with what was stored, rejects when the member leaves it. */
export function showRealNameVerifyModal(): Promise<RealName> {
  let remove: () => void
  return new Promise<RealName>((onPass, onClose) => {
    remove = mountOver(RealNameVerifyModal, { visible: true, onPass, onClose })
  }).finally(() => remove())
}
