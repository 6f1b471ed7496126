/*
 * Fetches the categories, a page of news and a single item, all through `guest`, which puts each
 * path under the service's guest prefix. Nothing is caught here, so a failed request rejects for
 * the caller.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface NewsRecord {
  id: string
  title: string
  coverPath?: string
  createTime?: number
  visitors?: number
  source?: string
  summary?: string
  /** Rich text. */
  content?: string
}
export interface NewsCategory { id: string; name: string }
export interface NewsQuery { page: number; pageSize: number; id?: string; activeId: string; bool?: string }

/** For guests: no sign-in is asked for. */
const guest = (path: string) => servicePath(`system/news/front/guest/${path}`)
export const getNewsCategory = (params: { organizationId: string }): Promise<NewsCategory[] | null> => http.get(guest('categories'), { params })
export const getNewsList = (params: NewsQuery): Promise<ListPage<NewsRecord>> => http.get(guest('list'), { params })
/**
 * The id is encoded because it becomes part of the path: `a/b` goes out as `a%2Fb`, not as two
 * segments.
 */
export const getNews = (id: string): Promise<NewsRecord> => http.get(guest(`detail/${encodeURIComponent(id)}`))
