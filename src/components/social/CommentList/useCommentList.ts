/*
 * Joins the shared comment store to two requests: one reads the list from its start, the other the
 * next page. Rows come out of the store, while the requests only supply the states for the list as
 * a whole and for the line under it.
 */
import { computed, type ComputedRef } from 'vue'
import { useAnswer, type Face } from '@/common/answer/useAnswer'
import { onReturn } from '@/common/navigation/onReturn'
import type { CommentRecord } from '@/contracts/comments'
import { useCommentStore } from '../CommentInput/comment.store'
import { getCommentList } from '../Comments/comments.actions'

interface CommentList {
  rows: ComputedRef<CommentRecord[]>
  face: ComputedRef<Face>
  /** State of the line under the last row. */
  end: ComputedRef<'loading' | 'slow' | 'failed' | 'more' | 'end'>
  load: () => Promise<void>
  loadMore: (isAgain?: boolean) => Promise<void>
}

/** The comments of one object, out of the store that all lists share. */
export function useCommentList(about: () => { businessId: string; notDecode?: boolean }): CommentList {
  const store = useCommentStore()
  // The store may still hold another object's comments; until it changes over, this list shows
  // none.
  const rows = computed(() => (store.businessId === about().businessId ? store.commentList : []))
  // The comments themselves go into the store, so the answer is just a sign that they came.
  const ask = (reload: boolean) => getCommentList({ ...about(), reload }).then(() => true)

  const next = useAnswer(() => ask(false), { immediate: false, isEmpty: () => false })
  const first = useAnswer(
    () => {
      next.data.value = undefined
      return ask(true)
    },
    { about: () => about().businessId, isEmpty: () => !rows.value.length },
  )

  // Whoever comes back, from a reply or from another object's comments, finds them brought up to date.
  onReturn(first.load)

  async function loadMore(isAgain = false): Promise<void> {
    // `isAgain` passes over a request that is still running, but not over an empty list or one
    // without further pages.
    if (!rows.value.length || !store.hasMore || (store.loading && !isAgain)) return
    if (next.data.value) next.data.value = undefined
    await next.load()
  }
  const end = computed(() => {
    const face = next.face.value
    // The face is "loading" also before any further page was asked for, so it counts only together
    // with a running request.
    if (first.isLoading.value || (next.isLoading.value && face === 'loading')) return 'loading'
    if (face === 'stillLoading') return 'slow'
    if (face !== 'loading' && face !== 'content') return 'failed'
    return store.hasMore ? 'more' : 'end'
  })
  return {
    rows,
    face: computed(() => (rows.value.length ? 'content' : first.face.value)),
    end,
    load: first.load,
    loadMore,
  }
}
