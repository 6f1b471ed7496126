import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** What the platform, or a member who mentioned somebody, tells. */
export interface MessageRecord {
  id: string
  subject: string
  /** The summary, HTML. */
  textContent: string
  /** The whole text, HTML; in the details only. */
  content?: string
  /** 0 unread. */
  readStatus: number
  createTime: number
  /** What it is about; see `details/goWhere.ts`. */
  businessType?: number
  businessId?: string
  /** Its address; that of an approval holds "preview/". */
  link?: string
}

export interface Paging {
  page: number
  pageSize: number
}

/** One kind of message: both are listed, read and deleted alike, but by paths of their own. Ids must not be empty: some servers would take all. */
export interface MessageSource {
  list: (paging: Paging) => Promise<ListPage<MessageRecord>>
  read: (ids: string[]) => Promise<unknown>
  remove: (ids: string[]) => Promise<unknown>
  readAll: () => Promise<unknown>
  removeAll: () => Promise<unknown>
}

function sourceAt(path: string): MessageSource {
  const some = (ids: string[]) => ({ params: { ids: ids.join(',') } })
  return {
    list: (params) => http.get(servicePath(path), { params }),
    read: (ids) => http.put(servicePath(path), undefined, some(ids)),
    remove: (ids) => http.delete(servicePath(path), some(ids)),
    readAll: () => http.put(servicePath(`${path}/all`)),
    removeAll: () => http.delete(servicePath(`${path}/all`)),
  }
}
export const notices = sourceAt('aggregation/message-notice')

const byId = sourceAt('aggregation/message-at-me')
/** Ids that an address holds. */
const MANY = 100
/** The service of mentions takes them by their ids alone. */
async function withAll(step: MessageSource['read']): Promise<void> {
  const pages: string[][] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { items, recordCount } = await byId.list({ page, pageSize: MANY })
    last = Math.ceil(recordCount / MANY)
    pages.push((items ?? []).map(({ id }) => id))
  }
  for (const ids of pages) if (ids.length) await step(ids)
}
export const mentions: MessageSource = {
  ...byId,
  readAll: () => withAll(byId.read),
  removeAll: () => withAll(byId.remove),
}

export const getMessageDetails = ({ id }: { id: string }): Promise<MessageRecord> =>
  http.get(servicePath('aggregation/message-notice/detail'), { params: { id } })
