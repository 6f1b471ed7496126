import { dispatch } from '@/common/dispatch'
import { openThing } from '@/common/navigation/openThing'
import type { Activity } from '../shared/centre.api'

/** Names of the kinds. */
export const ACTIVITY_KINDS: Readonly<Record<number, string>> = { 1: 'mrl.105054', 2: 'mrl.centre.outside', 3: 'mrl.105051', 4: 'mrl.centre.class', 5: 'mrl.105059', 8: 'mrl.centre.class' }

/** Opens an activity; other kinds open nothing. */
export function openActivity(item: Activity): Promise<unknown> {
  const { businessId, businessType, url = '' } = item
  switch (item.type) {
    case 1: return openThing('exam', businessId)
    case 2: return dispatch('gotoEexternalActivity', { id: businessId, url, isOutSubject: 1 })
    case 3: return openThing('survey', businessId, { meActivity: true })
    case 4: case 8: return dispatch('before_goto_class', { key: { ...item, id: businessId } })
    case 5: return openThing('live', businessId, { newliveType: businessType })
    case 7: return openThing('live', businessId, { newliveType: businessType, activityType: 11 })
    default: return Promise.resolve()
  }
}
