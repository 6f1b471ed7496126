import { ref } from 'vue'
import { cancelCollect, collect, getStudyCollect, type CollectRequest } from '@/common/api/collect.api'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import type { HttpFailure } from '@/common/request/http.types'
import { useSubmit } from '@/components/frame/Popup/useSubmit'

/** Numbers of the kinds among the collections; the names are those of the reports. */
const TYPES = { course: 1, live: 5, knowledge: '7' }

interface Collectable<Thing extends unknown[]> {
  businessId: string
  kind: keyof typeof TYPES
  /** What is kept of it; gets what `toggle` was called with. */
  describe: (...thing: Thing) => Omit<CollectRequest, 'businessId' | 'businessType'>
  /** Nothing to ask for: a preview, for example. */
  isOff?: boolean
  onDropped?: () => void
  onFailure?: (failure: unknown, wasCollected: boolean) => void
}

/** A thing among the member's collections; `collectId` is empty when it isn't there. */
export function useCollection<Thing extends unknown[] = []>({
  businessId,
  kind,
  describe,
  isOff,
  onDropped,
  onFailure = showFailure,
}: Collectable<Thing>) {
  const collectId = ref('')
  /** Whether `collectId` is what the service has: not before its first answer, nor after one that got lost. */
  let isKnown = Boolean(isOff)
  let asking: Promise<void> | undefined
  const whenKnown = async () => {
    if (isKnown) return
    await (asking ??= getStudyCollect(businessId)
      .then((id) => {
        collectId.value = id
        isKnown = true
      })
      .finally(() => (asking = undefined)))
  }
  quietly('collection', whenKnown())

  const { submit: toggle } = useSubmit(async (...thing: Thing) => {
    const known = collectId.value
    try {
      await whenKnown()
      // The tap was meant for a heart that showed the opposite: it is as the member wants it.
      if (Boolean(collectId.value) !== Boolean(known)) return
      if (known) await cancelCollect(known)
      collectId.value = known
        ? ''
        : (await collect({ businessId, businessType: TYPES[kind], ...describe(...thing) }, kind === 'live')).id
    } catch (failure) {
      if (!(failure as Partial<HttpFailure>).status) isKnown = false
      return onFailure(failure, Boolean(known))
    }
    if (known) return onDropped?.()
    toast(t('mrl.105230'))
    void basePointNetRequest({ action_type: 'collect', business_type: kind, itemid: businessId })
  })
  return { collectId, toggle }
}
