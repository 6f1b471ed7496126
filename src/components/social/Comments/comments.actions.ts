/*
 * Carries out the comment actions: reading pages into the shared store, posting, deleting and
 * praising. The number of pages read and the choice of plain texts are kept in the module beside
 * the store, so they must change together with the list. A new comment leads to a reload, whereas
 * a deletion only corrects the list and the page count.
 */
import type { Actions } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { useCommentStore } from '../CommentInput/comment.store'
import { decoded, deleteComment, deletePraise, findComments, postComment, postPraise, postReply } from './comments.api'

const PAGE_SIZE = 10
/** How many pages were read. */
let pages = 0
/** Its texts are shown as the server sends them. */
let isPlain = false

export const getCommentList: Actions['getCommentList'] = async ({ businessId, reload, notDecode = false }) => {
  const store = useCommentStore()
  // Nobody may read or answer another object's comments here.
  if (store.businessId !== businessId) {
    pages = 0
    store.$patch((state) => Object.assign(state, { businessId, commentList: [], hasMore: false }))
  }
  isPlain = notDecode
  store.loading = true
  // Who comes back from a reply finds the place again.
  const query = reload
    ? { page: 1, pageSize: PAGE_SIZE * Math.max(1, Math.ceil(store.commentList.length / PAGE_SIZE)) }
    : { page: pages + 1, pageSize: PAGE_SIZE }
  try {
    const { items, recordCount } = await findComments({ businessId, ...query })
    // The page may have gone on to another object during the wait; its list must not get these
    // rows.
    if (store.businessId !== businessId) return
    const standing = reload ? [] : store.commentList
    // A comment written meanwhile pushes the others down, so the next page can begin with rows
    // that are already here.
    const known = new Set(standing.map(({ id }) => id))
    const rows = items.filter(({ id }) => !known.has(id))
    store.commentList = [...standing, ...(notDecode ? rows : rows.map(decoded))]
    // A reload reads all pages at once: with 20 rows standing it asks for 20, `pages` becomes 2,
    // and the next request is for page 3.
    pages = reload ? Math.ceil(items.length / PAGE_SIZE) : query.page
    store.hasMore = pages * PAGE_SIZE < recordCount
  } finally {
    store.loading = false
  }
}

export const judgeComment: Actions['judgeComment'] = async (poster) => {
  // Copied before the wait, so that below only the text that was sent is cleared and not one typed
  // since.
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
  // Those behind it have moved up.
  pages = Math.min(pages, Math.floor(store.commentList.length / PAGE_SIZE))
}

export const componentsCanPraise: Actions['componentsCanPraise'] = postPraise
export const componentsCancelPraise: Actions['componentsCancelPraise'] = deletePraise
