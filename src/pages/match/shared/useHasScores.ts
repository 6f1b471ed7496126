import { computed, type ComputedRef } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { getPublishResultApi } from './match.api'
import { isPublished } from './workState'

/** Whether a stage shows its scores: not before it has said so itself, whatever an earlier one has published. */
export function useHasScores(processId: () => string | undefined): {
  hasScores: ComputedRef<boolean>
  load: () => Promise<void>
} {
  const { data, load } = useAnswer(
    async () => {
      const id = processId()
      return id ? ((await getPublishResultApi({ processId: id })) ?? {}) : undefined
    },
    { about: processId },
  )
  return { hasScores: computed(() => Boolean(data.value) && isPublished(data.value?.publishScoreFlag)), load }
}
