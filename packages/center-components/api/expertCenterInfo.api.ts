/*
 * Fetches what the expert pages show: the expert's record and counts, contents, followers,
 * subscribers and topics. Most requests are made by `asks` from a path and a result type alone.
 * getInterestApi takes two steps instead, first the people and then their positions, and merges
 * both into one list.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { asks } from '../../engine/api/asks.api'
import { getPositionIdsApi } from './centerHuman.api'
import type { ExpertContent, ExpertRecord, InterestRow, PeopleRow, TopicRow } from './expert.types'

/**
 * An answer may lack `items` or hold null there, so readers need a fallback.
 */
interface Rows<T> {
  items?: T[] | null
}

export const expertInfoApi = asks<ExpertRecord | null>('mix-biz/expert/center-expert-info')
export const mineStatisticDataApi = asks<Record<string, number | undefined> | null>(
  'mix-biz/expert/mine-statistic-data',
)
export const expertListApi = asks<Rows<ExpertContent>>('mix-biz/expert/my-content-and-discuss-record')
export const getFollowMe = asks<Rows<PeopleRow>>('mix-biz/attention/attention-members')
export const subscriptionList = asks<Rows<PeopleRow>>('mix-biz/subscription/expert-subscription')
export const attentionTopic = asks<Rows<TopicRow>>('mix-biz/attention/topic')
export const manageTopic = asks<Rows<TopicRow>>('mix-biz/expert-topic/find-topics')
export { attentionApi, cancelAttentionApi } from '@/common/api/follows.api'

/** Who takes an interest in the member. They stand also without their positions. */
export async function getInterestApi(params: { page: number; pageSize?: number }): Promise<Rows<InterestRow>> {
  // A null answer becomes an empty object. This request stands outside the try, so its failure
  // reaches the caller.
  const answer =
    (await http.get<Rows<InterestRow> | null>(servicePath('mix-biz/attention/love-me-people'), { params })) ?? {}
  const items = answer.items ?? []
  try {
    // The empty array makes flatMap skip people without a member id. A null answer gives an empty
    // map, which leaves the rows unchanged.
    const positions = new Map(
      (await getPositionIdsApi({ memberIds: JSON.stringify(items.flatMap(({ member }) => member?.id || [])) }))?.map(
        ({ id, majoyPosition }) => [id, majoyPosition?.name],
      ),
    )
    // Rows are copied, not changed in place; one whose id has no position keeps the jobName it
    // came with.
    return {
      ...answer,
      items: items.map((row) =>
        positions.has(row.member?.id ?? '')
          ? { ...row, member: { ...row.member, jobName: positions.get(row.member!.id!) } }
          : row,
      ),
    }
  } catch (failure) {
    console.warn('positions', failure)
    return answer
  }
}

// The service offers these, too; no page asks for them yet.
export const expertQualifications = asks('mix-biz/qualifications/get-by-organization')
export const deleteTopic = asks('mix-biz/expert/topic-delete')
/**
 * The id goes into the path and again into the query, with whatever else was passed.
 */
export const removeAttentionTopic = ({ id, ...more }: { id: string }): Promise<unknown> =>
  http.get(servicePath(`mix-biz/attention/${idPath(id)}`), { params: { id, ...more } })
export const expertMyDiscuss = asks<ListPage<ExpertContent>>('mix-biz/discuss/my-discuss')
export const expertMyContent = asks<ListPage<ExpertContent>>('mix-biz/question/my-content-list')
export const expertWaitDiscuss = asks<ListPage<ExpertContent>>('mix-biz/question/wait-discuss')
