import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** An article that a sharer wrote. */
export interface SharedArticle {
  id: string
  title?: string
  dataName?: string
  coverPath?: string
  headPortrait?: string
  enjoyType?: number
  shareName?: string
  readNum?: number
  discuss?: number
}
/** A community of the knowledge area. */
export interface KnowledgeCircle {
  id: string
  name: string
  coverPath?: string
  popluarNum?: number
  contentNum?: number
}
/** Who shares: `enjoyType` 0 a person, 1 a team, 2 an organisation. */
export interface Sharer {
  id: string
  name: string
  headPortraitPath?: string
  enjoyType?: number
  contentNum?: number
  attentionNum?: number
  desc?: string
}

/** Which ones and in which order: `type` 1 to 4 as the section's settings have it. */
export interface KnowledgeQuery {
  moduleHomeConfigId?: string
  homeConfigId?: string
  type?: number | string
  page?: number
  pageSize?: number
}

const ask =
  <Item>(path: string, isKept = false) =>
  async (params: KnowledgeQuery): Promise<Item[]> =>
    (
      await http.get<ListPage<Item> | null>(servicePath(`knowledge-operation/${path}`), {
        params,
        ...(isKept && { cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: 180 } }),
      })
    )?.items ?? []
export const getFindQuestionList = ask<SharedArticle>('question/home/find-question', true)
export const homeKnowledgeCircle = ask<KnowledgeCircle>('knowledge-circle/list')
export const homeEnjoyNumPage = ask<Sharer>('come-enjoy/home/find-come-enjoy')
/** Somebody reads an article. */
export const shareContentBrowseCountApi = (article: { businessId: string }): Promise<unknown> =>
  http.post(servicePath('knowledge-operation/read'), article)
