import { defineStore } from 'pinia'
import '@/common/stores/pinia'

/** What comment inputs tell the page around them. */
export const useCommentStore = defineStore('comment', {
  state: () => ({
    /** An input has the focus: pages hide what stands at their lower edge, for the keyboard needs the room. */
    isInputing: false,
  }),
  actions: {
    INPUT_FLAG(isInputing: boolean) {
      this.isInputing = isInputing
    },
  },
})
