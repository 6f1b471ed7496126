import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CompetitionWork } from '../shared/match.types'
import type { Dimension, ScoreAnswer } from './scoreTable'

const service = (path: string) => servicePath(`mix-biz/works-jury/${path}`)

export interface WorkToJudge extends CompetitionWork {
  /** What the judge gave it, in hundredths. Services needn't tell: then the key is missing. */
  judgeScore?: number
}
export const getJudgesList = (params: {
  page: number
  pageSize: number
  name: string
  /** "" all, "0" still to be scored, "1" scored. */
  isScored: string
}): Promise<ListPage<WorkToJudge>> => http.get(service('my-review-works'), { params })

/** Code 80019: the time for scores is over. */
export const juryMarkScore = (score: { processWorksId: string; score: number }): Promise<unknown> =>
  http.post(service('score'), score)
/** With what the judge has answered before. */
export const getScoreTable = (params: { processWorksId: string }): Promise<{ dimensions?: Dimension[] }> =>
  http.get(service('score-table'), { params })
export const postScoreTable = (table: { processWorksId: string; answers: ScoreAnswer[] }): Promise<unknown> =>
  http.post(service('score-table'), table)
