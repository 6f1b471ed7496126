import type { HttpFailure } from '@/common/request/http.types'
import type { RankAnswer, RankEntry } from './rank.types'
import type { RankList } from './rankLists'

/** A failed rank list resolves with the failure's body instead of rejecting; here it counts as the failure it is. */
export async function loadRanking(list: RankList, range: number, homeConfigId?: string): Promise<RankEntry[]> {
  const answer = (await list.ask(range, { page: 1, pageSize: 20, homeConfigId })) as RankAnswer | undefined
  // Who has none yet may come without a total.
  if (Array.isArray(answer?.items)) return answer.items.map((entry) => ({ ...entry, dataTotal: entry.dataTotal ?? 0 }))
  throw { status: 0, body: answer ?? {}, data: answer ?? {} } as HttpFailure
}
