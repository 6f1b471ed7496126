import { bus } from '@/common/bus'
import { confirmBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { submitCircleFollow } from './article.api'
import { ABOUT, type JoinStatus } from './knowledge.types'

const WORDS = ['mrl.105078', 'mrl.323188406039482368', 'mrl.257662458964086784']
/** What the button of a community says. */
export const joinWord = (status: JoinStatus = 1): string => t(WORDS[status] ?? WORDS[1]!)

/**
 * Joins a community or leaves it; wherever it stands it shows what the service has answered. A request that waits can't
 * be changed. Whoever leaves loses their role there, and may have to ask to be let in again.
 */
export const useJoin = () =>
  useSubmit(async ({ id, joinStatus = 1 }: { id: string; joinStatus?: JoinStatus }) => {
    if (joinStatus === 0) return
    const question = { message: t('mrl.article.leaveCommunity'), confirmButtonText: t('mrl.article.leave') }
    if (joinStatus === 2 && !(await confirmBox({ ...question, danger: true }))) return
    try {
      const isAttention = joinStatus === 1 ? 1 : 0
      const answer = await submitCircleFollow({ businessId: id, businessType: ABOUT.community, isAttention })
      bus.emit('communityJoined', id, answer.joinStatus)
    } catch (failure) {
      showFailure(failure)
    }
  })
