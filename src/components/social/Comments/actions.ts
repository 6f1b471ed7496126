/*
 * Names the comment actions for the dispatcher, all loaded from one module by a dynamic import.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/comments'

const load = () => import('./comments.actions')

export default {
  getCommentList: load,
  judgeComment: load,
  judgeReply: load,
  delComment: load,
  componentsCanPraise: load,
  componentsCancelPraise: load,
} satisfies ServedActions
