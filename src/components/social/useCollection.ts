import { ref } from 'vue'
import { cancelCollect, collect, getStudyCollect, type CollectRequest } from '@/common/api/collect.api'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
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
export function useCollection<Thing extends unknown[] = []>({ businessId, kind, describe, isOff, onDropped, onFailure = showFailure }: Collectable<Thing>) {
  const collectId = ref('')
  if (!isOff) quietly('collection', getStudyCollect(businessId).then((id) => void (collectId.value = id)))

  const { submit: toggle } = useSubmit(async (...thing: Thing) => {
    const known = collectId.value
    try {
      if (known) await cancelCollect(known)
      collectId.value = known ? '' : (await collect({ businessId, businessType: TYPES[kind], ...describe(...thing) }, kind === 'live')).id
    } catch (failure) {
      return onFailure(failure, Boolean(known))
    }
    if (known) return onDropped?.()
    toast(t('mrl.105230'))
    void basePointNetRequest({ action_type: 'collect', business_type: kind, itemid: businessId })
  })
  return { collectId, toggle }
}
