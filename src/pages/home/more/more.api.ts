/*
 * GETs a page of any list; the caller's item type isn't checked at run time.
 */
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export const getShared = <Item>(path: string, params: Record<string, unknown>): Promise<ListPage<Item>> =>
  http.get(path, { params })
