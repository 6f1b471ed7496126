/*
 * Gives a submit function that follows or unfollows the source of a row, depending on whether the
 * row has a `followId`. The answer is written into the rows themselves, so `rows` must return the
 * live objects and not copies.
 */
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { attentionApi, cancelAttentionApi } from '~/packages/center-components/api/expertCenterInfo.api'
import type { RecommendItem } from './recommend.types'

/** Follows whom a row comes from, or ends that; all their rows show what the service has answered. */
export function useFollowSource(rows: () => readonly RecommendItem[]) {
  function tell({ source }: RecommendItem, followId: string | null): void {
    for (const row of rows()) if (row.source?.id === source?.id) row.source!.followId = followId
    toast(t(followId ? 'mrl.105177' : 'mrl.105207'))
  }
  const { submit } = useSubmit(async (row: RecommendItem) => {
    // `tell` runs only once the service has answered, so after a failure the rows keep their old
    // state. Rows without a source mustn't be passed in.
    const { id, businessType, followId } = row.source!
    try {
      if (followId) {
        await cancelAttentionApi(followId)
        tell(row, null)
      } else tell(row, (await attentionApi({ businessId: id, businessType })).id)
    } catch (failure) {
      showFailure(failure)
    }
  })
  return submit
}
