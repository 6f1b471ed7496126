import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { PkCompetitionDetail, PkPaper, PkPlayer, PkVerdict } from './battle.types'

const battle = (path: string) => servicePath(`exam/pk/front/${path}`)

export const getCompetitionDetailApi = (gameId: string): Promise<PkCompetitionDetail> =>
  http.get(battle(`competition/${idPath(gameId)}`))
/** True once the other side has come in. */
export const getRecordEnterApi = (recordId: string): Promise<{ status?: boolean | number }> =>
  http.get(battle(`record/${idPath(recordId)}/enter`))
/** 0 with a friend, 1 with anybody, 2 once more with the one of the record given. */
export const getInitiatePkApi = (request: {
  gameId: string
  competitionType: 0 | 1 | 2
  recordId?: string
}): Promise<{ id: string } | null> => http.post(battle('record'), request)
export const getOpponentMemberApi = (params: { recordId: string; memberId: string }): Promise<PkPlayer> =>
  http.get(battle('opponent'), { params })
/** 2: a robot may be offered. */
export const getMatchTypeApi = (params: { gameId: string }): Promise<{ matchType?: number } | null> =>
  http.get(battle('match-type'), { params })
export const getBeforeValidateApi = (params: { recordId: string }): Promise<void> =>
  http.get(battle('validate'), { params })
export const getChallengerEnterApi = (request: {
  gameId: string
  recordId: string
}): Promise<{ paper: PkPaper } | null> => http.post(battle('paper'), request)
/** `answer`: names of the chosen options, joined by commas. The first one for a question counts. */
export const getNextQuestionApi = (request: {
  recordId: string
  questionId: string
  answer: string
}): Promise<{ currentMember: PkVerdict } | null> => http.post(battle('answer'), request)

/** Nobody can come in by this invitation any more. */
export const delCloseQRApi = (recordId: string): Promise<void> => http.delete(battle(`record/${idPath(recordId)}`))
/** The member's place in the competition. */
export const getSingleUserRank = (gameId: string): Promise<{ rank?: number } | null> =>
  http.get(battle('rank'), { params: { gameId } })
/** Other competitions that go on. */
export const getOngoingActivitiesNum = (gameId: string): Promise<{ count?: number } | null> =>
  http.get(battle('ongoing'), { params: { gameId } })

export interface PkListItem extends PkCompetitionDetail {
  battles: number
  wins: number
}
export const getPkList = (params: { page: number; pageSize: number }): Promise<ListPage<PkListItem>> =>
  http.get(battle('list'), { params })
