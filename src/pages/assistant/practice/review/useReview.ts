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
      // Of an unknown task what is said about answers may still be a secret.
      const task = taskId ? await getTaskDetail(taskId) : ({ name: '', taskType: 2, needAnswer: 0 } as const)
      const detail = detailOf(taskId, task ?? {})
      return { detail, list: entriesOf(await getReview(id), detail) }
    },
    { isEmpty: ({ list }) => !list.length },
  )
  // Handed over by itself it would belong to the first page of its kind.
  onDeactivated(() => stopPlayInstance())
  onScopeDispose(stopPlayInstance)
  return { face, data, load, toAnalyze: () => leaveToAnalysis(id, taskId) }
}
