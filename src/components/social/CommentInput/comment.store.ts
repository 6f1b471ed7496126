import { defineStore } from 'pinia'
import { effectScope, watch } from 'vue'
import { memberId as idOfMember } from '@/bridge/offline/member'
import { keepStored, readStored } from '@/common/stored'
import type { CommentRecord } from '@/contracts/comments'
import '@/common/stores/pinia'

const draftsKey = (memberId: string) => `comment_drafts_${memberId}`

const useStore = defineStore('comment', {
  state: () => ({
    /** Whose comments `commentList` holds. */
    businessId: '',
    commentList: [] as CommentRecord[],
    /** The last page in the list; 0 before the first answer. */
    page: 0,
    hasMore: false,
    loading: false,
    /** An input has the focus: pages hide what stands at their lower edge, for the keyboard needs the room. */
    isInputing: false,
    /** What was typed and not sent, by what it is about: it is there again when the member comes back. */
    drafts: {} as Record<string, string>,
    /** The member who typed them. */
    draftsOf: '',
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
    KEEP_DRAFT(about: string, text: string) {
      if (text) this.drafts[about] = text
      else delete this.drafts[about]
    },
  },
})

const kept = new WeakSet<object>()

/**
 * The comments of the object whose page shows, and what comment inputs tell the page around them. What was typed stays on
 * the phone under the member's own name: phones end apps in the background.
 */
export function useCommentStore(): ReturnType<typeof useStore> {
  const store = useStore()
  const memberId = idOfMember()
  if (store.draftsOf !== memberId) {
    // What was typed before the member was known is theirs too.
    const typed = store.draftsOf ? {} : store.drafts
    store.$patch({ draftsOf: memberId, drafts: { ...readStored(draftsKey(memberId), {}), ...typed } })
  }
  if (!kept.has(store)) {
    kept.add(store)
    // Outlives the page that asked first.
    effectScope(true).run(() =>
      watch(
        () => store.drafts,
        () => store.draftsOf && keepStored(draftsKey(store.draftsOf), store.drafts),
        { deep: true, flush: 'sync' },
      ),
    )
  }
  return store
}
