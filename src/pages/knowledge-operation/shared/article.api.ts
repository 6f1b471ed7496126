import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce, withMark } from '@/common/request/sendOnce.api'
import type {
  Article,
  ArticleComment,
  CertificationNotice,
  ColumnInfo,
  EnjoyType,
  JoinStatus,
  KnowledgeCommunity,
  SharerRow,
} from './knowledge.types'

export { shareContentBrowseCountApi } from '~/packages/saas-components/api/knowledgeOperationHome.api'

type Paging = { page: number; pageSize: number }
type Articles = Promise<Article[] | null>
const form = { encode: true }
const service = (path: string) => servicePath(`knowledge-operation/${path}`)
const one = (path: string, id: string) => service(`${path}/${idPath(id)}`)

/** Pages of the feed. `orderType`: 1 recommended, 2 newest. */
export const getRecommend = (params: Paging & { orderType: number }): Articles =>
  http.get(service('question/feed/recommend'), { params })
export const getTopList = (): Articles => http.get(service('question/feed/top'))
export const getMyAttentionList = (params: Paging): Articles => http.get(service('question/feed/attention'), { params })
export const getSubscriptionContentList = (params: Paging): Articles =>
  http.get(service('question/feed/subscription'), { params })
export const getHotContentRecommend = (params: Paging): Articles => http.get(service('question/feed/hot'), { params })
/** Ids joined with ",". */
export const daGuanRecommendedListApi = (params: { ids: string }): Articles =>
  http.get(service('question/feed/chosen'), { params })
/** Whether an outside service puts the feed in an order of the member's own, and what it has picked. */
export const getDaGuanRecommendFlag = (): Promise<{ result?: boolean } | null> =>
  http.get(service('recommend/personal/flag'))
export const recommendPersonalApi = (params: {
  businessType: '11'
  sceneType: 'knowledgeOperation'
}): Promise<{ data?: { itemid: string }[] | null }> => http.get(service('recommend/personal'), { params })

/** 0: the subscriptions that run, 1: those that have ended. */
export const getSubscribeColumnsApi = (type: 0 | 1): Promise<ColumnInfo[] | null> =>
  http.get(service('special-column/subscribed'), { params: { type } })
export const getColumnRecommend = (): Promise<ColumnInfo[] | null> => http.get(service('special-column/hot'))
export async function getColumnDetail(id: string): Promise<ColumnInfo> {
  const column: ColumnInfo = await http.get(one('special-column/front', id))
  // Not every service says so here, and nobody is to pay a second time.
  column.isSubscribed ??= (await getSubscribeColumnsApi(0))?.some((own) => own.id === id) ? 1 : 0
  return column
}
export const getColumnArticles = (params: Paging & { id: string }): Promise<ListPage<Article> | null> =>
  http.get(service('special-column/questions'), { params })
/** Pays for a column, once. */
export const submitSubscribed = (columnId: string): Promise<unknown> =>
  sendOnce(service('special-column/subscribe'), { columnId }, form)

/** What the tenant opens of the area, as JSON text. */
export const getSharingSwitches = (): Promise<{ data?: { value?: string } }> => http.get(service('sharing-config'))
export const getMyAttentionNum = (): Promise<{ shareCount?: number; circleNum?: number } | null> =>
  http.get(service('attention/count'))
/** Whether the member has an account to publish under. */
export const getAdentity = (): Promise<{ hasIdentity?: boolean } | null> => http.get(service('come-enjoy/identity'))
export const getShareCertificationStatus = (): Promise<CertificationNotice[] | null> =>
  http.get(service('come-enjoy/certification'))
export const clearCertificationStatus = (notice: { id: string }): Promise<unknown> =>
  http.post(service('come-enjoy/certification/seen'), notice, form)

/** `actionType` 0 likes or takes that back, as `buryPointPraised` says; 1: of no interest. */
export const submitAction = (action: {
  businessId: string
  actionType: 0 | 1
  businessType: number
  buryPointPraised: boolean
  konwledgeId?: string
}): Promise<unknown> => http.post(service('action'), action, form)
/** Follows a sharer or collects an article: `attentionFlag` is what the member wants. */
export const submitFollow = (follow: {
  businessId: string
  businessType: number
  attentionFlag: boolean
  konwledgeId?: string
}): Promise<unknown> => http.post(service('attention'), follow, form)
/** 1 joins a community, 0 leaves it. */
export const submitCircleFollow = (follow: {
  businessId: string
  businessType: 4
  isAttention: 0 | 1
}): Promise<{ joinStatus: JoinStatus }> => http.post(service('attention/circle'), follow, form)
/** 2: shared with a messenger, 3: saved as a picture. */
export const enjoyAction = (action: { businessId: string; actionType: 2 | 3; businessType: 0 }): Promise<unknown> =>
  http.post(service('share-action'), action, form)
/** 0: the member may report the article. */
export const reportStatusApi = (id: string): Promise<{ status: number | string }> => http.get(one('accuse/status', id))
export const submitAccuse = (report: {
  businessId: string
  accuseType: string | number
  accuseNote: string
  businessType: 0
}): Promise<unknown> => http.post(service('accuse'), report, form)

/** `memberId` and `source`: who shared the link, and where. */
export const getContentDetail = ({
  id,
  ...params
}: {
  id: string
  memberId?: string
  source?: string
}): Promise<Article> => http.get(one('question/front', id), { params })
export const getRelatedCommunities = (id: string): Promise<KnowledgeCommunity[] | null> =>
  http.get(one('question/circles', id))
export const getDiscussList = (params: Paging & { questionId: string }): Promise<ListPage<ArticleComment> | null> =>
  http.get(service('discuss/pages'), { params })
export const getDiscussShow = (id: string): Promise<ArticleComment> => http.get(one('discuss/front', id))
export const submitDiscuss = (
  comment: {
    questionId: string
    discussId: string
    discussType: 1 | 2
    content: string
    toMemberId: string
    konwledgeId?: string
  },
  from: object,
): Promise<{ id: string }> => sendOnce(service('discuss'), comment, form, from)
export const deleteDiscuss = (id: string): Promise<unknown> => http.delete(one('discuss', id))
/** 0: comments show at once, 1: somebody looks at them first. */
export const replyCommentStatusApi = (): Promise<{ status: 0 | 1 }> => http.get(service('discuss/audit-status'))

export interface RewardConfig {
  /** "1": rewards are on. */
  shareSwitch?: string
  currencyReward1?: number
  currencyReward2?: number
  currencyReward3?: number
  currencyRewardCustom?: number
  currencyRewardText?: string
  integralReward1?: number
  integralReward2?: number
  integralReward3?: number
  integralRewardCustom?: number
  integralRewardText?: string
}
export const getRewardSettings = (): Promise<RewardConfig> => http.get(service('reward/config'))
export const getRewardList = async (id: string): Promise<{ headPortraitPath?: string }[]> =>
  (await http.get<{ items?: { headPortraitPath?: string }[] } | null>(one('reward/members', id)))?.items ?? []
/** An article is rewarded once: another amount while the first has no answer isn't paid on top. */
export const submitReward = (reward: { businessId: string; amount: number }): Promise<unknown> =>
  withMark(service('reward'), { businessId: reward.businessId }, (requestId) =>
    http.post(service('reward'), { ...reward, requestId }, form),
  )

export interface SharerForm {
  enjoyType: EnjoyType
  name: string
  /** Joined with ",". */
  topicIds: string
  /** A built-in portrait's number, or the id of the member's own; an account that keeps its portrait needn't tell. */
  headPortrait?: string
  headPortraitPath: string
  /** Without it the stored one stays. */
  desc?: string
}
export interface SharerInfo extends SharerRow {
  desc?: string
  lstRelationTopic?: { id: string; name: string }[]
  lstEnjoyMember?: { memberId: string; fullName: string; headPortraitPath?: string }[]
  businessTrend?: SharerFigures
  /** Of teams and agencies, for their members alone: whoever has it can join. */
  inviteCode?: string
}
export interface SharerFigures {
  attentionNum?: number
  popularity?: number
  collectNum?: number
  praiseNum?: number
  subscribeNum?: number
}
export const getRecommendShares = (): Promise<SharerRow[] | null> => http.get(service('come-enjoy/recommend/shares'))
export const getNameRepeat = (params: { name: string }): Promise<{ exist?: boolean }> =>
  http.get(service('come-enjoy/name-repeat'), { params })
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same application. */
export const createSharer = (sharer: SharerForm, from: object): Promise<unknown> =>
  sendOnce(service('come-enjoy'), sharer, form, from)
export const updateSharer = ({ id, ...sharer }: Omit<SharerForm, 'enjoyType'> & { id: string }): Promise<unknown> =>
  http.put(one('come-enjoy', id), sharer, form)
export const joinSharer = (body: {
  inviteCode: string
}): Promise<{ enjoyType: EnjoyType; name: string; result: number }> => http.post(service('come-enjoy/join'), body, form)
/** The accounts that the member publishes under. */
export const getSharerList = (): Promise<SharerRow[] | null> => http.get(service('come-enjoy/mine'))
/** The service needn't repeat the id. */
export const getSharerInfo = async (id: string): Promise<SharerInfo> => ({
  id,
  ...(await http.get<Omit<SharerInfo, 'id'>>(one('come-enjoy/front', id))),
})
/** 1: of this week, 4: in total. */
export const getSharerData = (params: { id: string; type: 1 | 4 }): Promise<SharerFigures> =>
  http.get(service('come-enjoy/figures'), { params })

export interface OwnArticle extends Article {
  /** 0 waits, 1 is out, 2 refused, 3 closed, 4 and 5 as the tenant names them. */
  status: number
  isRecommend?: 0 | 1
}
/** What an account has published; `status` -1: all of it, as only its own members see it. */
export const getSharerQuestions = (
  params: Paging & { sharerId: string; status: number },
): Promise<ListPage<OwnArticle> | null> => http.get(service('come-enjoy/questions'), { params })
export const getSharerArticles = (params: Paging & { id: string }): Promise<ListPage<Article> | null> =>
  http.get(service('come-enjoy/articles'), { params })
export const recommendShareItem = (body: { questionId: string; action: 0 | 1 }): Promise<{ status?: unknown }> =>
  http.post(service('come-enjoy/recommend'), body, form)

export const getAttentionShareList = (params: Paging): Promise<ListPage<SharerRow> | null> =>
  http.get(service('attention/sharers'), { params })
export interface Follower {
  id: string
  fullName: string
  headPortraitPath?: string
  enjoyType?: EnjoyType
  createTime: number
}
export const getFollowersList = (params: Paging & { id: string }): Promise<ListPage<Follower> | null> =>
  http.get(service('attention/followers'), { params })
export const getTopicArticles = (params: Paging & { id: string }): Promise<ListPage<Article> | null> =>
  http.get(service('question/topic'), { params })
