import { defineStore } from 'pinia'
import type { CommentRecord } from '@/contracts/comments'
import '@/common/stores/pinia'

/** The comments of the object whose page shows, and what comment inputs tell the page around them. */
export const useCommentStore = defineStore('comment', {
  state: () => ({
    /** Whose comments `commentList` holds. */
    businessId: '',
    commentList: [] as CommentRecord[],
    hasMore: false,
    loading: false,
    /** An input has the focus: pages hide what stands at their lower edge, for the keyboard needs the room. */
    isInputing: false,
    /** The tenant's names of whole areas, such as `shop`. */
    headerTitle: {} as Record<string, string>,
  }),
  actions: {
    INPUT_FLAG(isInputing: boolean) {
      this.isInputing = isInputing
    },
    COMMENT_SET_HEADER_TITLE({ name, value }: { name: string; value: string }) {
      this.headerTitle[name] = value
    },
  },
})
