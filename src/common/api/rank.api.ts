/*
 * Fetches ranking lists for a period. Five of them come from `cachedRanking`, which lets answers
 * be reused and turns a refusal into a normal result; the most read knowledge does neither, so its
 * callers have to catch.
 */
import { dataRangeMap } from '@/common/format/rankPeriods'
import type { ListPage } from '@/common/format/paging'
import { http, type ErrorBody, type HttpFailure } from '@/common/request/http'
import { servicePath } from './paths'

const segments = dataRangeMap()
/**
 * `range` has to be a key of the period map, which the cast doesn't check: `credit` with 3 gives
 * `aggregation/rank/credit/week`.
 */
const address = (list: string, range: number | string) =>
  servicePath(`aggregation/rank/${list}/${segments[range as keyof typeof segments]}`)

type Ranking = ListPage<Record<string, unknown>>

/** Widgets and pages ask for these at the same time. A refused list resolves with the failure's body, which has no `items`. */
const cachedRanking =
  (list: string) =>
  (range: number | string, params?: object): Promise<Ranking | ErrorBody> =>
    http
      .get<Ranking>(address(list, range), {
        params,
        cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: 5 },
      })
      .catch((failure: HttpFailure) => failure.body)

export const getCourseStudyTimeListNew = cachedRanking('study-time')
export const getCreditListNew = cachedRanking('credit')
export const getCourseHourListNew = cachedRanking('course-hour')
export const getIntegralListNew = cachedRanking('integral')
export const getCourseListNew = cachedRanking('course/finish-count')
export const getHotKnowledgeList = (range: number | string, params?: object): Promise<Ranking> =>
  http.get(address('knowledge/browse', range), { params })
