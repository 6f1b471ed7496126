/*
 * Ties the dispatch actions on posts and praise to their requests.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'
import type {} from '@/contracts/engine'
import { deletePraise as dropPraise } from '@/components/social/Comments/comments.api'
import { tells } from '../../engine/api/asks.api'

/**
 * Takes the path first and the id later, so that questions and discussions share one function;
 * each action made from it sends a DELETE with the id as the last part of the path.
 */
const remove =
  (path: string) =>
  ({ id }: { id: string }) =>
    http.delete(servicePath(`${path}/${idPath(id)}`))

export const deleteSomeOneMessageQuestion: Actions['deleteSomeOneMessageQuestion'] = remove('mix-biz/question')
export const deleteSomeOneMessageDiscuss: Actions['deleteSomeOneMessageDiscuss'] = remove('mix-biz/discuss')
export const askCloseSomeOneMessageDatas: Actions['askCloseSomeOneMessageDatas'] = tells('mix-biz/question/close')
export const askActionSomeOneMessageDatas: Actions['askActionSomeOneMessageDatas'] = tells('mix-biz/question/activate')
export const setPraise: Actions['setPraise'] = tells<{ id: string }>('operation-center/praise')
/**
 * The imported function takes the bare id, the action a record that holds it.
 */
export const deletePraise: Actions['deletePraise'] = ({ id }) => dropPraise(id)
