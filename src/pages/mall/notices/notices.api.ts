/*
 * Requests mall notices, by page or by id, and the announcements, which come as one list without
 * paging. Ids go through idPath before they become part of a path. Reading and marking as read are
 * separate requests: fetching an announcement here doesn't send markRead.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { Actions } from '@/common/dispatch'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface MallNotice {
  id: string
  title: string
  publisher?: string
  publishTime?: number
  summary?: string
  /** Rich text. */
  content?: string
  isRead?: number | boolean
}
/** Of the whole company, not of the mall alone. */
export interface Announcement extends MallNotice {
  organization?: { name?: string }
  /**
   * An announcement can carry its read state here as well as in isRead; both may be absent, and
   * this object may be null.
   */
  announcementDetail?: { readStatus?: number | boolean } | null
}

export const getNoticeList = (params: { page: number; pageSize: number }): Promise<ListPage<MallNotice>> =>
  http.get(servicePath('mix-biz/mall/notice/front/list'), { params })
export const getNoticeDetails = (id: string): Promise<MallNotice> =>
  http.get(servicePath(`mix-biz/mall/notice/front/${idPath(id)}`))

const FROM_PAGE = 1
export const getSysNotice = (type?: string): Promise<Announcement[] | null> =>
  http.get(sysAPI().publicNotice, { params: { type } })
export const markRead = (id: string): Promise<void> =>
  http.put(`${sysAPI().insertReadStatus}/${idPath(id)}`, { from: FROM_PAGE })
/**
 * Asks without a type and turns a null answer into an empty list; a failed request still rejects.
 */
export const loadNoticeList: Actions['loadNoticeList'] = async () => (await getSysNotice()) ?? []
