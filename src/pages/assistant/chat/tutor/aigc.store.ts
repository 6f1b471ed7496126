import { defineStore } from 'pinia'
import '@/common/stores/pinia'
import type { GuideGroup } from '../chat.api'

/** The questions that a tutor asks, and which tabs hold something new. */
export const useAigcStore = defineStore('aigc', {
  state: () => ({ tutorList: [] as GuideGroup[], tabsDots: {} as Record<string, boolean> }),
  actions: {
    SET_TUTOR_LIST(list: GuideGroup[]) {
      this.tutorList = list
    },
    SET_TABS_DOTS({ key, value }: { key: string; value: boolean }) {
      this.tabsDots[key] = value
    },
  },
})
