/*
 * Reads news lists, categories and single items for guests and for signed-in members.
 * `getNewsCategory`, `getNewsList` and `getNews` look at the login store on each call and take the
 * guest path or the members' one, so a page can use them in either state. The guest functions can
 * also be called directly, whatever the store says.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'

export interface NewsRecord {
  id: string
  title: string
  coverPath?: string
  categoryName?: string
  createTime?: number
  visitors?: number
  source?: string
  author?: string
  summary?: string
  /** Rich text. */
  content?: string
  [field: string]: unknown
}
export interface NewsCategory {
  id: string
  name: string
}
/** `id`: where the news belong to: a home's module, a business home, or "news" for the whole company. `bool`: it is a business home. */
export interface NewsQuery {
  page: number
  pageSize: number
  id?: string
  activeId: string
  bool?: string
  typeFlag?: string
  moduleUniqeId?: string
}

/** For guests: no sign-in is asked for. */
const guest = (path: string) => servicePath(`system/news/front/guest/${path}`)
export const getGuestCategory = (params: { organizationId: string }): Promise<NewsCategory[] | null> =>
  http.get(guest('categories'), { params })
export const getGuestNewsList = (params: NewsQuery): Promise<ListPage<NewsRecord>> =>
  http.get(guest('list'), { params })
export const getGuestNews = (id: string): Promise<NewsRecord> => http.get(guest(`detail/${idPath(id)}`))

/**
 * A function, not a constant: a sign-in counts from the next request on.
 */
const isGuest = () => !useLoginStore().isLogin
/**
 * Only the guest request carries `organizationId`; for a member `params` isn't sent.
 */
export const getNewsCategory = (params: { organizationId: string }): Promise<NewsCategory[] | null> =>
  isGuest() ? getGuestCategory(params) : http.get(servicePath('system/news-category/list'))
/**
 * `bool` is text: any that isn't empty, even "0", picks the business home's path.
 */
export const getNewsList = (params: NewsQuery): Promise<ListPage<NewsRecord>> =>
  isGuest()
    ? getGuestNewsList(params)
    : http.get(servicePath(`system/home-news/${params.bool ? 'business-home-home-pages' : 'home-pages'}`), { params })
export const getNews = (id: string): Promise<NewsRecord> =>
  isGuest() ? getGuestNews(id) : http.get(servicePath('system/home-news/detail'), { params: { id } })
