/*
 * Sends the requests about a member's own lives, all below the one address that path builds.
 * Applying goes through sendOnce, which gets the form object along with the body; the others call
 * http directly.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { LiveManageItem, LiveRecord, LiveShare } from './apply.types'

/**
 * Empty parts drop out, so path() is the collection itself and path('7', 'ready') adds the id and
 * the step without doubled slashes.
 */
const path = (id = '', step = '') => servicePath(['mix-biz/own-live', id && idPath(id), step].filter(Boolean).join('/'))

/** `from`: the form. Sent again after a lost answer, also from its draft, it is still the same live. */
export const applyForLive = (body: object, supplier: number, from: object): Promise<{ id: string }> =>
  sendOnce(path(), { ...body, supplier }, undefined, from)
/** Whether the room of a live stands. */
export const isSuccess = (id: string): Promise<boolean> => http.get(path(id, 'ready'))
export const getLiveRecord = (id: string): Promise<LiveRecord> => http.get(path(id))
export const changeLive = (id: string, body: object): Promise<{ id: string }> => http.put(path(id), body)
export const withdrawLive = (id: string): Promise<unknown> => http.delete(path(id))
export const startLive = (id: string): Promise<unknown> => http.post(path(id, 'start'))
export const endLive = (id: string): Promise<unknown> => http.post(path(id, 'end'))
export const getLiveShare = (id: string): Promise<LiveShare> => http.get(path(id, 'share'))
/**
 * 'list' is passed in the id's place, so it lands directly below the collection.
 */
export const getManagedLives = (params: {
  page: number
  pageSize: number
  search?: string
  status?: number
}): Promise<ListPage<LiveManageItem>> => http.get(path('list'), { params })
