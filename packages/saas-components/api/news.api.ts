import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface NewsItem {
  id: string
  title: string
  coverPath?: string
  summary?: string
  categoryName?: string
  createTime?: number
  [field: string]: unknown
}

const BUSINESS_HOME = 1
/** The news of a module; `kind` 1: on a business home, 2: on the organisation's. */
export const homeNews = (
  params: { moduleHomeConfigId?: string; homeConfigId?: string; size?: number },
  kind: 1 | 2,
): Promise<NewsItem[]> =>
  http.get(servicePath(`system/home-news${kind === BUSINESS_HOME ? '/business-home' : ''}`), { params })
