/*
 * Gives each type of activity its translation key and opens it through openThing, with types 4 and
 * 8 sharing one target and 7 differing from 5 by an extra activityType.
 */
import { openThing } from '@/common/navigation/openThing'
import type { Activity } from '../shared/centre.api'

/** Names of the kinds. */
export const ACTIVITY_KINDS: Readonly<Record<number, string>> = {
  1: 'mrl.105054',
  2: 'mrl.centre.outside',
  3: 'mrl.105051',
  4: 'mrl.centre.class',
  5: 'mrl.105059',
  7: 'mrl.105059',
  8: 'mrl.centre.class',
}

/** Opens an activity; other kinds open nothing. */
export function openActivity({
  type,
  businessId: id,
  businessType: newliveType,
  url,
}: Activity): Promise<unknown> | undefined {
  // A type without a case, such as 6, returns undefined instead of a promise.
  switch (type) {
    case 1:
      return openThing('exam', id)
    case 2:
      return openThing('activity', id, { url })
    case 3:
      return openThing('survey', id, { meActivity: true })
    case 4:
    case 8:
      return openThing('class', id)
    case 5:
      return openThing('live', id, { newliveType })
    case 7:
      return openThing('live', id, { newliveType, activityType: 11 })
  }
}
