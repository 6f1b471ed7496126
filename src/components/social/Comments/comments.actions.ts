import type { Actions } from '@/common/dispatch'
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

export const getCommentList: Actions['getCommentList'] = async ({ businessId, reload, notDecode = false }) => {
  const store = useCommentStore()
  // Nobody may read or answer another object's comments here.
  if (store.businessId !== businessId)
    store.$patch((state) => Object.assign(state, { businessId, commentList: [], hasMore: false }))
  const own = ++asked
  isPlain = notDecode
  store.loading = true
  const ask = async (page: number, pageSize = PAGE_SIZE) => {
    const { items, recordCount } = await findComments({ businessId, page, pageSize })
    // Services may give fewer at once than they are asked for.
    const hasMore = (page - 1) * pageSize + items.length < recordCount
    return { items: notDecode ? items : items.map(decoded), hasMore }
  }
  const put = (commentList: CommentRecord[], hasMore: boolean) =>
    Object.assign(store, { commentList, hasMore, loading: false })
  const pages = store.commentList.length / PAGE_SIZE
  try {
    if (reload || !pages) {
      // All that stands, and room for what was written meanwhile: who comes back from a reply finds the place again.
      const { items, hasMore } = await ask(1, PAGE_SIZE * (1 + Math.ceil(pages)))
      if (store.businessId !== businessId || own < shown) return
      shown = own
      return void put(items, hasMore)
    }
    const base = shown
    // After a deletion the server's pages have moved up: the last one is asked for again, or a row would be missed.
    for (let page = Math.floor(pages) + 1; ; page++) {
      const { items, hasMore } = await ask(page)
      if (store.businessId !== businessId || shown !== base) return
      const known = new Set(store.commentList.map(({ id }) => id))
      const more = items.filter(({ id }) => !known.has(id))
      put([...store.commentList, ...more], hasMore)
      if (more.length || !hasMore) return
    }
  } finally {
    if (own === asked) store.loading = false
  }
}

export const judgeComment: Actions['judgeComment'] = async (poster) => {
  const { businessId, businessType, title, commentText, from } = poster
  await postComment({ businessId, businessType, title, content: commentText }, from)
  if (useCommentStore().businessId === businessId)
    quietly('comments', getCommentList({ businessId, reload: true, notDecode: isPlain }))
  if (poster.commentText === commentText) poster.commentText = ''
  poster.cb?.()
}

export const judgeReply: Actions['judgeReply'] = ({ from, ...reply }) => postReply(reply, from)

export const delComment: Actions['delComment'] = async (id) => {
  await deleteComment(id)
  const store = useCommentStore()
  store.commentList = store.commentList.filter((comment) => comment.id !== id)
}

export const componentsCanPraise: Actions['componentsCanPraise'] = postPraise
export const componentsCancelPraise: Actions['componentsCancelPraise'] = deletePraise
