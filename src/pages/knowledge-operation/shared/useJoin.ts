import { bus } from '@/common/bus'
import { showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { submitCircleFollow } from './article.api'
import { ABOUT, type JoinStatus } from './knowledge.types'

const WORDS = ['mrl.105078', 'mrl.323188406039482368', 'mrl.257662458964086784']
/** What the button of a community says. */
export const joinWord = (status: JoinStatus = 1): string => t(WORDS[status] ?? WORDS[1]!)

/** Joins a community or leaves it; wherever it stands it shows what the service has answered. A request that waits can't be changed. */
export const useJoin = () =>
  useSubmit(async ({ id, joinStatus = 1 }: { id: string; joinStatus?: JoinStatus }) => {
    if (joinStatus === 0) return
    try {
      const isAttention = joinStatus === 1 ? 1 : 0
      const answer = await submitCircleFollow({ businessId: id, businessType: ABOUT.community, isAttention })
      bus.emit('communityJoined', id, answer.joinStatus)
    } catch (failure) {
      showFailure(failure)
    }
  })
