import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { whenIdentity } from '@/common/session/identity'
import { useSystemStore, type Identity } from '@/common/stores/system/system.store'

/** Figures of a role are for those who have it; a composed page may show them to others too. */
export function refuseOthers(
  role: keyof Identity,
  preview: boolean,
): { isAllowed: () => boolean; refuse: () => Promise<void> } {
  const system = useSystemStore()
  if (!preview) quietly('identity', whenIdentity())
  return {
    isAllowed: () => Boolean(system.identity[role]),
    refuse: () => alertBox({ message: t('mrl.118999'), confirmButtonText: t('mrl.113384') }),
  }
}
