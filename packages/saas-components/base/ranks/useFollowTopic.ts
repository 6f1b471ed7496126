import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { browseDetailApp } from '@/common/guests/guests'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { RankedTopic } from '../../api/saasRank.api'

/** Follows a topic of a list, or ends that. The row shows what the service has answered, never what was only asked for. */
export function useFollowTopic() {
  const { submit: attentionTopic, isSubmitting: isBusy } = useSubmit(async (topic: RankedTopic) => {
    if (browseDetailApp()) return
    try {
      if (topic.followId) {
        if ((await dispatch('topicSquareCancelAttention', topic.followId)).result !== 1) return
        topic.followId = ''
        topic.dataTotal = Math.max(0, (topic.dataTotal ?? 0) - 1)
      } else {
        const { id } = await dispatch('topicSquareAttention', { businessId: topic.id, businessType: 2 })
        if (!id) return
        topic.followId = id
        topic.dataTotal = (topic.dataTotal ?? 0) + 1
      }
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { attentionTopic, isBusy }
}
