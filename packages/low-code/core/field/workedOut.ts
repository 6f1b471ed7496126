import { until } from '@vueuse/core'
import { confirmBox } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import type { EventBinding, PageAction } from '@/contracts/lowCode'
import { openPages, whenLeft } from '../openPages'
import type { LowCodePage } from '../page'
import { KIND } from '../values/paths'

const KEPT = [KIND.param, KIND.item, KIND.system].join('')
/** Paths of all other kinds, also in lists and texts that hold them as text. */
const READS_OTHERS = new RegExp(`[[{](?![${KEPT}],)\\d|<input`)
const OPENING = ['jumpPage', 'insertPage', 'jumpLink', 'setView', 'warningTip']
const opens = ({ actions, type = '', subType = type }: Partial<EventBinding> & PageAction): boolean =>
  actions ? actions.every(opens) : OPENING.includes(subType)
/** Such a tap opens or shows something, and takes along only what it was tapped on, or what was there before. */
const onlyOpens = (bindings: EventBinding[]) => bindings.every(opens) && !READS_OTHERS.test(JSON.stringify(bindings))

/** A service may never answer. */
const PATIENCE = 10_000
/**
 * Whoever taps at once means what services work out from what was just typed, too. `bindings`: what the tap does, where
 * its author has said all of it. False: the member has left, or looks at it once more.
 */
export async function workedOut(page: LowCodePage, bindings?: EventBinding[]): Promise<boolean> {
  const { changing, unanswered } = page
  if (bindings && onlyOpens(bindings)) return true
  if (changing.size) {
    await masked(() => until(() => changing.size).toBe(0, { flush: 'post', timeout: PATIENCE }))
    if (!openPages.includes(page)) return false
    // The same one holds nobody up twice.
    for (const { isOvertaken } of changing) unanswered.add(isOvertaken)
    changing.clear()
  }
  const isOld = [...unanswered].some((isOvertaken) => !isOvertaken())
  if (isOld && !(await confirmBox({ message: t('mrl.lowCode.oldQuestion'), until: whenLeft(page) }))) return false
  unanswered.clear()
  return true
}
