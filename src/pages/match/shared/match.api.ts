import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type {
  CompetitionBanner,
  CompetitionDetail,
  CompetitionListItem,
  CompetitionNotice,
  CompetitionWork,
  JudgeOpinion,
  JurySeat,
  NewWork,
  OwnStage,
  UploadRestriction,
  WorkDetail,
  WorksStageRecord,
} from './match.types'

const service = (path: string) => servicePath(`mix-biz/${path}`)
const get = <T>(path: string, params?: object): Promise<T> => http.get(service(path), { params })
interface Paging {
  page: number
  pageSize: number
}
interface HomeQuery extends Paging {
  /** 1: only those that the company recommends. */
  isRecommended?: 1 | ''
  homeConfigId?: string
}

export const matchIndexGetAll = (query: HomeQuery) =>
  get<ListPage<CompetitionListItem>>('competition/front/find', query)
export const matchIndexGetWorksAndEssence = (query: HomeQuery) =>
  get<ListPage<CompetitionWork>>('works-front/front/find', query)
export const matchIndexGetBanner = () => get<CompetitionBanner[] | null>('competition/front/banner')

/** Code 80100: the member may not, or no longer, see it. */
export const getMatchDetail = ({ id, ...query }: { id: string; homeConfigId?: string }) =>
  get<CompetitionDetail>(`competition/front/${idPath(id)}`, query)
export const postMatchSignup = (body: { competitionId: string }): Promise<void> =>
  http.post(service('competition-regist'), body)
export const getCancelMatchSignup = (body: { competitionId: string }): Promise<void> =>
  http.post(service('competition-regist/cancel'), body)
export const getMicNoticeList = (query: Paging & { competitionId: string }) =>
  get<ListPage<CompetitionNotice>>('competition-notice/front/find', query)

/** `sort`: 0 the newest first, 2 by votes, 3 by likes, 4 by prize. */
export const getCompetitionWorksApi = (
  query: Paging & { competitionId: string; processId?: string; typeId?: string; sort?: number },
) => get<ListPage<CompetitionWork>>('works-front/front/competition/work/find', query)
export const getAwardWorksApi = (
  query: Paging & { processId: string; competitionId: string; homeConfigId: string; sort: 4 },
) => get<ListPage<CompetitionWork>>('works-front/front/prize/find', query)

export const worksDeatil = (id: string) => get<WorkDetail>(`works-front/front/work/${idPath(id)}`)
export const getWorksStages = (worksId: string) =>
  get<WorksStageRecord[] | null>('works-front/front/stages', { worksId })
export const relevantWork = (query: Paging & { processId?: string; typeId?: string; worksId: string }) =>
  get<ListPage<CompetitionWork>>('works-front/front/relevant', query)
export const getOpinionApi = (query: { processWorksId: string }) =>
  get<JudgeOpinion[] | null>('works-jury/opinion', query)
/** The service may answer nothing about somebody who is no judge. */
export const isJuryApi = async (query: { worksId: string }): Promise<JurySeat> =>
  (await get<JurySeat | null>('works-jury/is-jury', query)) ?? { isJury: false }
/** A vote can't be taken back. */
export const postWorksVote = (vote: { processWorksId: string }): Promise<{ voteNumber: number }> =>
  http.post(service('works-vote'), vote)

/** `operationType`: 0 liked, 1 voted for. */
export const getMyMicDatas = (query: Paging & { operationType: 0 | 1 }) =>
  get<ListPage<CompetitionWork>>('works-front/find-operate-works', query)
export const getMyJoin = (query: Paging) =>
  get<ListPage<CompetitionListItem>>('competition/personal-center-page', query)
export const getMyCompeWorks = (query: { competitionId: string }) =>
  get<OwnStage[] | null>('competition-process/personal-center', query)
export const getWorksApi = (query: Paging & { mySelf: true; processId: string; competitionId: string }) =>
  get<ListPage<CompetitionWork>>('works/find', query)
export const getPublishResultApi = (query: { processId: string }) =>
  get<{ publishScoreFlag?: number | string } | null>('competition-process/publish-result', query)

/** Without a word about it nothing can be handed in. */
export const worksRestrictionApi = async (query: { competitionId: string }): Promise<UploadRestriction> =>
  (await get<UploadRestriction | null>('competition/upload-works-restriction', query)) ?? {}
export const getUploadWorkNumApi = async (query: { competitionId: string }): Promise<{ num?: number }> =>
  (await get<{ num: number } | null>('competition/get-upload-work-num', query)) ?? {}
/** `from`, here and below: the form that it is written in. Changed after a lost answer and sent again, it stands once. */
export const postWork = (work: NewWork, from: object): Promise<{ id: string }> =>
  sendOnce(service('works'), work, undefined, from)

/** Refused where the text holds words that the company doesn't want. */
export const testMinGanCi = (text: { text: string }): Promise<unknown> =>
  http.post(servicePath('course-study/sensitive-word/check'), text)
/** `auditStatus` 0: others see it once it has been reviewed. The service may answer nothing. */
export const postReply = (
  reply: { content: string; businessId: string; businessType: 9; title: string; available: true },
  from: object,
): Promise<{ auditStatus?: number } | null> => sendOnce(servicePath('operation-center/comment'), reply, undefined, from)

// The service offers this, too; no page asks for it yet.
export const getWorksIds = (query: object) => get<unknown>('works-jury/find-by-ids', query)
