import type { Actions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openThing } from '@/common/navigation/openThing'
import { openTask as openListed } from './openTask'

const ASSESSMENT = 9
/** The next state is that of a class that was put away since. */
const CLASS_IS_OVER = 7

/** A task as the page "me" and its blocks know it: an assessment brings its class activity along. */
export const openTask: Actions['openTask'] = async (task) => {
  const { businessType, businessId, name, classActivity: activity } = task
  if (businessType !== ASSESSMENT || !activity)
    return openListed({ id: businessId, businessId, businessType, name, status: 1 })
  if (activity.finishStatus !== 1 && (activity.classInfo?.status ?? 0) >= CLASS_IS_OVER)
    return toast(`${t('mrl.202498')}${t('mrl.exclamation')}`)
  await openThing('assessment', activity.businessId, {
    businessId: activity.ownerId,
    start: activity.startTime,
    end: activity.endTime,
  })
}
