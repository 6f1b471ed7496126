/*
 * Hands the two topic-square actions on to the attention requests; the cast on cancelling changes
 * the type alone, nothing checks the answer.
 */
import type { Actions } from '@/common/dispatch'
import { attentionApi, cancelAttentionApi } from '~/packages/center-components/api/expertCenterInfo.api'

export const topicSquareAttention: Actions['topicSquareAttention'] = (follow) => attentionApi(follow)
export const topicSquareCancelAttention: Actions['topicSquareCancelAttention'] = async (followId) =>
  (await cancelAttentionApi(followId)) as { result: number }
