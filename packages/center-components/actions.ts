/*
 * Maps names of actions to one shared loader, which imports the module behind them only when it is
 * called.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/engine'

const posts = () => import('./api/posts.api')

export default {
  deleteSomeOneMessageQuestion: posts,
  deleteSomeOneMessageDiscuss: posts,
  askCloseSomeOneMessageDatas: posts,
  askActionSomeOneMessageDatas: posts,
  setPraise: posts,
  deletePraise: posts,
} satisfies ServedActions
