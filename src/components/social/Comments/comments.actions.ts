import type { Actions } from '@/common/dispatch'
import type { ListPage } from '@/common/format/paging'
import { quietly } from '@/common/quietly'
import type { CommentRecord } from '@/contracts/comments'
import { useCommentStore } from '../CommentInput/comment.store'
import { decoded, deleteComment, deletePraise, findComments, postComment, postPraise, postReply } from './comments.api'

const PAGE_SIZE = 10
/** Requests count up; `shown` is the reload whose rows stand, and a next page belongs to the rows that it was asked for. */
let asked = 0
let shown = 0
/** Texts of the list are shown as the server sends them. */
let isPlain = false

/** Pages move while others write: a row that comes twice stands once. */
function joined(rows: readonly CommentRecord[], more: readonly CommentRecord[]): CommentRecord[] {
  const known = new Set(rows.map(({ id }) => id))
  return [...rows, ...more.filter(({ id }) => !known.has(id) && known.add(id))]
}

export const getCommentList: Actions['getCommentList'] = async ({ businessId, reload, notDecode = false }) => {
  const store = useCommentStore()
  // Nobody may read or answer another object's comments here.
  if (store.businessId !== businessId)
    store.$patch((state) => Object.assign(state, { businessId, commentList: [], page: 0, hasMore: false }))
  const own = ++asked
  isPlain = notDecode
  store.loading = true
  const ask = async (page: number): Promise<ListPage<CommentRecord>> => {
    const { items, recordCount } = await findComments({ businessId, page, pageSize: PAGE_SIZE })
    return { items: notDecode ? items : items.map(decoded), recordCount }
  }
  const put = (rows: CommentRecord[], page: number, recordCount: number) => {
    Object.assign(store, { commentList: rows, page, hasMore: page * PAGE_SIZE < recordCount, loading: false })
  }
  try {
    if (reload || !store.page) {
      let fresh: CommentRecord[] = []
      for (let page = 1; ; page++) {
        const { items, recordCount } = await ask(page)
        if (store.businessId !== businessId || own < shown) return
        fresh = joined(fresh, items)
        const isEnd = page * PAGE_SIZE >= recordCount
        const met = store.commentList.findIndex(({ id }) => id === items[items.length - 1]?.id) + 1
        if (!met && !isEnd && page < store.page) continue
        shown = own
        // What stands goes on from here: who comes back from a reply finds the place again.
        const rest = met && !isEnd ? store.commentList.slice(met) : []
        return put(joined(fresh, rest), rest.length ? store.page : page, recordCount)
      }
    }
    const base = shown
    // After a deletion the server's pages have moved up: the last one is asked for again, or a row would be missed.
    for (let page = Math.min(store.page, Math.floor(store.commentList.length / PAGE_SIZE)) + 1; ; page++) {
      const { items, recordCount } = await ask(page)
      if (store.businessId !== businessId || shown !== base) return
      const rows = joined(store.commentList, items)
      const isNew = rows.length > store.commentList.length
      put(rows, page, recordCount)
      if (isNew || !store.hasMore) return
    }
  } finally {
    if (own === asked) store.loading = false
  }
}

/** Below what is pinned, as the server will list it. One that stood already, for its first answer got lost, reads anew. */
function showNew(comment: CommentRecord): void {
  const { commentList } = useCommentStore()
  const known = commentList.find(({ id }) => id === comment.id)
  const at = commentList.findIndex(({ topStatus }) => topStatus !== 1)
  if (known) Object.assign(known, comment)
  else commentList.splice(at < 0 ? commentList.length : at, 0, comment)
}

export const judgeComment: Actions['judgeComment'] = async (poster) => {
  const { businessId, businessType, title, commentText, from } = poster
  const comment = await postComment({ businessId, businessType, title, content: commentText }, from)
  const store = useCommentStore()
  if (store.businessId === businessId) {
    if (store.page && comment?.memberId) showNew(isPlain ? comment : decoded(comment))
    else quietly('comments', getCommentList({ businessId, reload: true, notDecode: isPlain }))
  }
  if (poster.commentText === commentText) poster.commentText = ''
  poster.cb?.()
}

export const judgeReply: Actions['judgeReply'] = async ({ from, ...reply }) => {
  const said = await postReply(reply, from)
  return said?.memberId ? decoded(said) : undefined
}

export const delComment: Actions['delComment'] = async (id) => {
  await deleteComment(id)
  const store = useCommentStore()
  store.commentList = store.commentList.filter((comment) => comment.id !== id)
}

export const componentsCanPraise: Actions['componentsCanPraise'] = postPraise
export const componentsCancelPraise: Actions['componentsCancelPraise'] = deletePraise
