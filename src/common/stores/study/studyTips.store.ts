import { defineStore } from 'pinia'
import '../pinia'

/** Tips that the member has seen: 1 for those shown once, a time in milliseconds for daily ones. */
export const useStudyTipsStore = defineStore('studyTips', {
  state: () => ({ tipsMessage: {} as Record<string, number> }),
  actions: {
    SET_TIPS_MESSAGE(marks: Record<string, number>) {
      Object.assign(this.tipsMessage, marks)
    },
  },
})
