/*
 * Follows and unfollows topics through the shared follows API: two handlers pass calls straight
 * on, while `attentionTopic` chooses the direction from the row and shows a failure itself.
 */
import { attentionApi, cancelAttentionApi, FOLLOWED } from '@/common/api/follows.api'
import type { Actions } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { TopicRow } from './topics.api'

export const topicSquareAttention: Actions['topicSquareAttention'] = (follow) => attentionApi(follow)
export const topicSquareCancelAttention: Actions['topicSquareCancelAttention'] = cancelAttentionApi

/** One at a time; whoever shows the topic hears of it through `useFollowedRows`. */
export const { submit: attentionTopic } = useSubmit(async ({ id, attention }: TopicRow) => {
  try {
    // Ending a follow takes the id of the follow's record; starting one takes the topic's id.
    if (attention?.id) await cancelAttentionApi(attention.id)
    else await attentionApi({ businessId: id, businessType: FOLLOWED.topic })
  } catch (failure) {
    showFailure(failure)
  }
})
