import { until } from '@vueuse/core'
import { confirmBox } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { openPages, whenLeft } from '../openPages'
import type { LowCodePage } from '../page'

/** A service may never answer. */
const PATIENCE = 10_000
/**
 * Whoever taps at once means what services work out from what was just typed, too. False: the member has left, or looks
 * at it once more.
 */
export async function workedOut(page: LowCodePage): Promise<boolean> {
  const { changing, unanswered } = page
  if (changing.size) {
    const asked = [...changing]
    await masked(() => until(() => changing.size).toBe(0, { flush: 'post', timeout: PATIENCE }))
    if (!openPages.includes(page)) return false
    // The same one holds nobody up twice.
    for (const change of asked) if (changing.delete(change)) unanswered.add(change.isOvertaken)
  }
  const isOld = [...unanswered].some((isOvertaken) => !isOvertaken())
  if (isOld && !(await confirmBox({ message: t('mrl.lowCode.oldQuestion'), until: whenLeft(page) }))) return false
  unanswered.clear()
  return true
}
