/*
 * Asks for the figures of classes joined and finished, and for a team's ranking whose path depends
 * on a number.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { HttpResponse } from '@/common/request/http.types'
import { asks } from '../../engine/api/asks.api'
import type { TeamRankRow } from './centerHuman.api'

interface Rate {
  rate?: number | string
}
export const getClassJoin = asks<Rate>('aggregation/detail/class-join/statistics')
export const getClassFinish = asks<Rate>('aggregation/detail/class-graduate/statistics')

/**
 * The position is the `kind` that getTeamRankApi receives, so it must lie between 0 and 4; 0 and 1
 * both rank by study-time.
 */
const KINDS = ['study-time', 'study-time', 'course-hour', 'credit', 'integral']
/** The whole response. */
export const getTeamRankApi = (params: object, kind: number): Promise<HttpResponse<ListPage<TeamRankRow>>> =>
  http.request({ method: 'GET', url: servicePath(`aggregation/rank/${KINDS[kind]}/team`), params })
