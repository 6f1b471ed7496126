import { defineStore } from 'pinia'
import '@/common/stores/pinia'
import type { CompetitionDetail } from './match.types'

type OpenedCompetition = Pick<CompetitionDetail, 'id' | 'currentProcessId' | 'competitionProcesses'>

/** What the pages of a competition hand on to each other. */
export const useMatchStore = defineStore('match', {
  state: () => ({
    /** The competition that was opened last: whoever reads it compares its `id` first. */
    sMicData: undefined as OpenedCompetition | undefined,
  }),
  actions: {
    SET_MIC_DETAIL_DATA({ id, currentProcessId, competitionProcesses }: OpenedCompetition) {
      this.sMicData = { id, currentProcessId, competitionProcesses }
    },
  },
})
