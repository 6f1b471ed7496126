/*
 * Fetches the rows of a ranking, chosen by its `rank-` key; an answer without items gives an empty
 * list. Topics take a second request, which finds the member's own follows and joins them to the
 * rows by topic id.
 */
import { reactive } from 'vue'
import { getAttentions } from '@/common/api/followedTopics.api'
import { useLoginStore } from '@/common/stores/login/login.store'
import {
  getHotKnowledgeList,
  getHotQuestionList,
  getHotTopicList,
  type RankedTopic,
  type RankQuery,
} from '../../api/saasRank.api'

/** With what the member follows; without an answer to that the topics still show. */
async function loadTopics(range: string | number, query: RankQuery): Promise<RankedTopic[]> {
  const topics = (await getHotTopicList(range, query)).items ?? []
  // An empty list or a guest costs no second request. A failed one is logged and leaves `follows`
  // undefined, which the `?.` below passes over, so topics keep the `followId` they came with.
  const follows =
    topics.length && useLoginStore().isLogin
      ? await getAttentions({ ids: topics.map(({ id }) => id).join(',') }).catch(
          (failure: unknown) => void console.warn('followed topics', failure),
        )
      : []
  // Each row is a reactive copy, so a later change of its `followId` or `dataTotal` shows wherever
  // it is drawn.
  return topics.map((topic) =>
    reactive({ ...topic, followId: follows?.find(({ businessId }) => businessId === topic.id)?.id ?? topic.followId }),
  )
}

export const loadRanking = {
  'rank-knowledge': async (range: string | number, query: RankQuery) =>
    (await getHotKnowledgeList(range, query)).items ?? [],
  'rank-topic': loadTopics,
  'rank-question': async (range: string | number, query: RankQuery) =>
    (await getHotQuestionList(range, query)).items ?? [],
}
