import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { RecommendItem, Tag, TagGroup } from './recommend.types'

const recommend = (path: string) => servicePath(`aggregation/recommend/${path}`)

/** `type` 2 recommended, 3 most seen. */
export interface RecommendParams { type: number; bType: { sceneType: string; businessType?: number } }
export interface RecommendPage extends ListPage<RecommendItem> {
  /** Pinned rows, with the first page. */
  stickList?: RecommendItem[]
  requestId?: string
}
export const getRecommendList = ({ bType, ...query }: RecommendParams & { start: number; pageSize: number }): Promise<RecommendPage | null> =>
  http.get(recommend('list'), { params: { ...query, bType: JSON.stringify(bType) } })
/** What those have published whom the member follows. */
export const getAttentionList = (params: { start: number; pageSize: number }): Promise<ListPage<RecommendItem> | null> => http.get(recommend('attention'), { params })

/** JSON text with the numbers of the chosen columns; empty for who has never chosen. */
export const getColumn = (): Promise<{ data?: string | null } | null> => http.get(recommend('column'))
export const saveColumn = (body: { data: string }): Promise<unknown> => http.post(recommend('column'), body)
/** The member's interests. */
export const getTopic = (): Promise<Tag[] | null> => http.get(recommend('topic'))
/** Ids joined with ",". */
export const saveTopic = (body: { topicIds: string }): Promise<unknown> => http.post(recommend('topic'), body)

export const getTagGroups = (): Promise<TagGroup[] | null> => http.get(servicePath('system/topic-type/front'))
export const getTags = (topicTypeId: string): Promise<Tag[] | null> => http.get(servicePath('system/topic/select-front'), { params: { topicTypeId } })
