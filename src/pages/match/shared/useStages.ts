import { computed, ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { getMatchDetail } from './match.api'
import { useMatchStore } from './match.store'
import type { CompetitionProcess } from './match.types'

/**
 * The stages of a competition as tabs; `processId` says with which it begins. The page that was open before may have
 * them already; of another competition they are of no use.
 */
export function useStages(id: () => string | undefined, processId: () => string | undefined) {
  const {
    face,
    data: stages,
    load,
  } = useAnswer(
    async (): Promise<CompetitionProcess[]> => {
      const { sMicData } = useMatchStore()
      const { competitionProcesses = [] } =
        sMicData && sMicData.id === id() ? sMicData : await getMatchDetail({ id: id()! })
      return competitionProcesses
    },
    { about: id },
  )
  const tab = ref<number>()
  const chosen = computed({
    get: () => tab.value ?? Math.max(0, stages.value?.findIndex((stage) => stage.id === processId()) ?? 0),
    set: (at) => (tab.value = at),
  })
  return { face, stages, load, chosen, stage: computed(() => stages.value?.[chosen.value]) }
}
