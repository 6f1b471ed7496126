import { onDeactivated, onScopeDispose } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { usePageParams } from '@/common/navigation/pageParams'
import { detailOf } from '../kit/detail'
import { leaveToAnalysis } from '../kit/leaveTo'
import { getReview, getTaskDetail } from '../sparring.api'
import { stopPlayInstance } from '../sparringDialogueState'
import { entriesOf } from './entries'

/** The dialogue of a finished attempt. */
export function useReview() {
  const params = usePageParams<{ id: string; taskId: string }>()
  const { id = '', taskId = '' } = params.value
  const { face, data, load } = useAnswer(
    async () => {
      const detail = detailOf(taskId, (await getTaskDetail(taskId)) ?? {})
      return { detail, list: entriesOf(await getReview(id), detail) }
    },
    { isEmpty: ({ list }) => !list.length },
  )
  // Handed over by itself it would belong to the first page of its kind.
  onDeactivated(() => stopPlayInstance())
  onScopeDispose(stopPlayInstance)
  return { face, data, load, toAnalyze: () => leaveToAnalysis(id, taskId) }
}
