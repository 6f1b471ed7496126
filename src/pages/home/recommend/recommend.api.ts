import { servicePath } from '@/common/api/paths'
import { getTagList, topicCategory } from '@/common/api/system.api'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { RecommendItem, Tag, TagTree } from './recommend.types'

const recommend = (path: string) => servicePath(`aggregation/recommend/${path}`)

/** `type` 2 recommended, 3 most seen. */
export interface RecommendParams {
  type: number
  bType: { sceneType: string; businessType?: number }
}
export interface RecommendPage extends ListPage<RecommendItem> {
  /** Pinned rows, with the first page. */
  stickList?: RecommendItem[]
  requestId?: string
}
export const getRecommendList = ({
  bType,
  ...query
}: RecommendParams & { start: number; pageSize: number }): Promise<RecommendPage | null> =>
  http.get(recommend('list'), { params: { ...query, bType: JSON.stringify(bType) } })
/** What those have published whom the member follows. */
export const getAttentionList = (params: {
  start: number
  pageSize: number
}): Promise<ListPage<RecommendItem> | null> => http.get(recommend('attention'), { params })

/** JSON text with the numbers of the chosen columns; empty for who has never chosen. */
export const getColumn = (): Promise<{ data?: string | null } | null> => http.get(recommend('column'))
export const saveColumn = (body: { data: string }): Promise<unknown> => http.post(recommend('column'), body)
/** The member's interests. */
export const getTopic = (): Promise<Tag[] | null> => http.get(recommend('topic'))
/** Ids joined with ",". */
export const saveTopic = (body: { topicIds: string }): Promise<unknown> => http.post(recommend('topic'), body)

/** Every interest that can be chosen, by group. */
export const getTagTree = async (): Promise<TagTree> =>
  Promise.all(
    ((await topicCategory()) ?? []).map(async (group) => ({
      ...group,
      tags: ((await getTagList({ page: 1, pageSize: 1000, typeId: group.id })) ?? []).map((tag) => ({
        ...tag,
        typeId: group.id,
      })),
    })),
  )
