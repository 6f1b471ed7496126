/*
 * Turns what the pages want of communities, notices, tasks, members and figures into HTTP
 * requests, and keeps no state between calls. Small helpers build the addresses, and the typed
 * functions add query or body. The square, followed, hot and random-card calls reshape the
 * server's rows into what the screens use; elsewhere the answer is largely handed on as it comes,
 * so a null that the type admits is the caller's to handle. Creating a community, notice or task
 * goes through `sendOnce`, which needs the same form object again when an attempt is repeated.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type {
  Article,
  ColumnCard,
  CommunityCard,
  CommunityNotice,
  CommunityTask,
  FollowedCommunity,
  HotCommunity,
  KnowledgeCommunity,
  MemberRankEntry,
  MemberType,
  PersonRow,
  ShareCircleRow,
  SharerCard,
  SharerRow,
  SquareCommunity,
  WorkRow,
} from './knowledge.types'
import type { Allowance } from './tasks/allowance'

type Paging = { page: number; pageSize: number }
/**
 * Null is part of the type: a caller has to be ready for no page at all, not just for a page
 * without rows.
 */
type Page<Row> = Promise<ListPage<Row> | null>
/**
 * `id` is the thing acted on, such as a notice or a task, and `knowledgeId` the community it
 * belongs to. Calls that carry only a community use `id` for the community itself, so the two are
 * easily swapped.
 */
type OfCommunity = { id: string; knowledgeId: string }

const form = { encode: true }
const service = (path: string) => servicePath(`knowledge-operation/${path}`)
const circle = (path: string) => service(`knowledge-circle/${path}`)
/**
 * Unlike its neighbours it puts no slash before `path`: `task('/pages')` ends in
 * "circle/assignment/pages", while `task('')` is the bare address that new tasks are sent to. A
 * path without its leading slash would run into the word "assignment".
 */
const task = (path: string) => service(`circle/assignment${path}`)
const person = (path: string) => service(`circle/member/${path}`)
/**
 * Adds no slash between the two, so `path` has to end in one: `one(circle('note/'), '7')` appends
 * the id right after "knowledge-circle/note/". The id passes through `idPath` first and shouldn't
 * be pasted into a path by hand.
 */
const one = (path: string, id: string) => `${path}${idPath(id)}`
/** The server says no by a false answer as well. */
const isDone = async (answer: Promise<unknown>): Promise<boolean> => Boolean(await answer)
/**
 * Copies the body instead of changing the caller's object. The flag stands after the spread, so it
 * is false even if the body brings an `adminFlag` of its own.
 */
const asMember = <Body extends object>(body: Body) => ({ ...body, adminFlag: false })

/** What the article editor keeps on the server. */
export const getDraft = <Draft>(params: { shareId: string }): Promise<Draft | null> =>
  http.get(service('question/draft-info'), { params })
export const saveDraft = (draft: object): Promise<unknown> => http.post(service('question/draft'), draft, form)
export const deleteDraft = (id: string): Promise<unknown> => http.delete(one(service('question/draft/remove/'), id))

export interface SquareQuery extends Paging {
  type?: number
  circleName?: string
  topicTypeId?: string
  topicId?: string
}
/**
 * The answer is spread first and `recordCount` and `items` after it, so a null answer becomes a
 * page with 0 records and an empty list. Rows get the names the screens use: `read` turns into
 * `view`, `popluarNum` into `popularity`, both 0 when untold. `joinStatus` is set as a key even
 * when undefined, because `useKnownRows` updates only rows that have that key.
 */
export async function getAllKnowledgeCommunityList(params: SquareQuery): Promise<ListPage<SquareCommunity>> {
  const answer = await http.get<ListPage<KnowledgeCommunity> | null>(circle('square-pages'), { params })
  return {
    ...answer,
    recordCount: answer?.recordCount ?? 0,
    items: (answer?.items ?? []).map(({ id, name = '', attention, read, popluarNum, coverPath, joinStatus }) => ({
      id,
      name,
      isAttention: Boolean(attention),
      view: read ?? 0,
      popularity: popluarNum ?? 0,
      coverPath: coverPath ?? '',
      joinStatus,
    })),
  }
}
/**
 * The cut is made here and not asked of the server: of 9 rows the first 6 stay in the server's
 * order, and of 4 all do.
 */
const SHOWN = 6
export const getHotCommunityList = async (): Promise<HotCommunity[]> =>
  ((await http.get<KnowledgeCommunity[] | null>(circle('hotest'))) ?? [])
    .slice(0, SHOWN)
    .map(({ id, coverPath, name, contentNum, popluarNum }) => ({
      id,
      coverPath,
      name,
      contentNum,
      popularity: popluarNum,
    }))
/**
 * Fills in an empty page like the square list, but leaves untold figures undefined instead of 0.
 * These rows carry no `joinStatus`, so a `communityJoined` event passes them by in `useKnownRows`.
 */
export async function getAttentionCommunityList(params: Paging): Promise<ListPage<FollowedCommunity>> {
  const answer = await http.get<ListPage<KnowledgeCommunity> | null>(circle('my-attention'), { params })
  return {
    ...answer,
    recordCount: answer?.recordCount ?? 0,
    items: (answer?.items ?? []).map(({ id, coverPath, desc, contentNum, popluarNum, name, read }) => ({
      id,
      coverPath,
      desc,
      contentNum,
      popularity: popluarNum,
      name,
      read,
    })),
  }
}
/**
 * The id goes out twice, in the path and in the query; notice and task details do the same.
 */
export const getKnowledgeCommunityDetailById = (id: string): Promise<KnowledgeCommunity> =>
  http.get(one(circle('circle-detail/'), id), { params: { id } })
/** The member's own role; refused to whoever is no member. */
export const getKnowledgeCircleAuth = (params: { knowledgeId: string }): Promise<{ memberType: MemberType }> =>
  http.get(circle('upgrade/auth'), { params })
export interface CommunityForm {
  name: string
  desc: string
  coverId?: string
  coverPath?: string
  topicIds?: string
}
/** `from`, here and below: the form that it is written in. Changed after a lost answer and sent again, it is still the same thing. */
export const createCommunity = (community: CommunityForm, from: object): Promise<KnowledgeCommunity | null> =>
  sendOnce(circle('employee'), community, form, from)

/**
 * The type fixes the size at one, so `page` is all that can differ from one call to the next.
 */
type RandomQuery = { page: number; pageSize: 1 }
/** One card to stand between the articles; nothing where the server has none left. */
export async function getRecommendAccountInfo(params: RandomQuery): Promise<SharerCard | undefined> {
  const found = await http.get<
    (Omit<SharerCard, 'avatar'> & { headPortraitPath?: string; attentionId?: string }) | null
  >(service('come-enjoy/recommend/random'), { params })
  if (!found) return undefined
  const { id, headPortraitPath: avatar, name, desc, attentionId, enjoyType, contentNum, attentionNum } = found
  // A follow is told by the presence of `attentionId`: a filled one gives 1, a missing or empty
  // one 0. That is the form in which `useKnownRows` writes `isAttention` when a sharer is followed
  // elsewhere.
  const isAttention = attentionId ? 1 : 0
  return { renderType: 'sharer', id, avatar, name, desc, isAttention, enjoyType, contentNum, attentionNum }
}
export async function getRecommendColumnInfo(params: RandomQuery): Promise<ColumnCard | undefined> {
  const found = await http.get<
    (ColumnCard & { headPortraitPath?: string; comeEnjoyName?: string; comeEnjoyId?: string }) | null
  >(service('special-column/column-recommend/random'), { params })
  if (!found) return undefined
  const { id, title, introduce, headPortraitPath: avatar, comeEnjoyName, comeEnjoyId, subscribeNum, contentNum } = found
  // Built field by field, so the creator's name and id arrive under the card's own names.
  // `renderType` is set here and tells this card from a sharer's or a community's in a mixed list.
  return {
    renderType: 'column',
    id,
    title,
    introduce,
    avatar,
    createrName: comeEnjoyName,
    createrId: comeEnjoyId,
    subscribeNum,
    contentNum,
  }
}
export async function getRecommendCommunity(params: RandomQuery): Promise<CommunityCard | undefined> {
  const found = await http.get<KnowledgeCommunity | null>(circle('recommend-one'), { params })
  if (!found) return undefined
  const { id, name, coverPath, attention: isAttention, joinStatus, popluarNum: popularity, contentNum } = found
  // `joinStatus` is listed even if the server left it out: `useKnownRows` looks for the key, and a
  // card without it would miss a join made on another page.
  return { renderType: 'community', id, name, coverPath, isAttention, joinStatus, popularity, contentNum }
}
export const getRecommendList = (): Promise<SharerRow[] | null> => http.get(service('come-enjoy/recommend/list'))

/** What a community shows its readers. */
export const getCommunityContentList = (params: Paging & { id: string; type?: number }): Page<Article> =>
  http.get(one(circle('questions/'), params.id), { params })
/** The same for those who look after it. */
export const getKnowledgeCircleContentList = (params: Paging & { id: string; questionName?: string }): Page<WorkRow> =>
  http.get(one(circle('question/pages/student/'), params.id), { params })
/** `id`: the community. */
export const knowledgeCircleContentSetTop = (body: {
  /**
   * Here the community's id goes into the path and the article travels as `questionId` in the
   * body, the reverse of the `OfCommunity` calls.
   */
  id: string
  questionId: string
  action: 0 | 1
}): Promise<boolean> => isDone(http.put(one(circle('question/recommend/'), body.id), body, form))
export const removeknowledgeCircleContent = (body: OfCommunity): Promise<unknown> =>
  http.put(one(circle('upgrade/remove-question/'), body.id), asMember(body), form)
export const getShareCircle = (params: Paging & { questionId: string }): Page<ShareCircleRow> =>
  http.get(circle('share-pages'), { params })
/** Ids joined with ",". */
export const shareCircle = (body: {
  addCircleIds: string
  removeCircleIds: string
  questionId: string
}): Promise<unknown> => http.post(circle('share-question'), body, form)

export interface NoticeForm {
  title: string
  noticeType: 0 | 1
  noticeContent: string
  knowledgeId: string
}
export const getKnowledgeCircleNoticeList = (params: Paging & { id: string; title?: string }): Page<CommunityNotice> =>
  http.get(circle('note/pages'), { params })
/** The service tells what the notice says, not its id. */
export const getNoticeDetail = async (id: string): Promise<CommunityNotice> => ({
  id,
  ...(await http.get<Omit<CommunityNotice, 'id'>>(one(circle('note/detail/'), id), { params: { id } })),
})
/**
 * `asMember` makes a new object on every call, so the body can't show that two attempts belong
 * together. `from` does, and has to be the same object each time.
 */
export const createNotice = (notice: NoticeForm, from: object): Promise<unknown> =>
  sendOnce(circle('note'), asMember(notice), form, from)
/**
 * Put to the notice's own address, so sending it again names the same notice and doesn't create a
 * second one.
 */
export const updateNotice = (notice: NoticeForm & { id: string }): Promise<unknown> =>
  http.put(one(circle('note/'), notice.id), asMember(notice), form)
/**
 * Resolves to false for an answer of false, null or nothing, while a failed request still rejects.
 * A caller has both outcomes to handle.
 */
export const knowledgeCircleNoticeSetTop = (body: OfCommunity & { type: 0 | 1 }): Promise<boolean> =>
  isDone(http.put(one(circle('note/overhead/'), body.id), asMember(body), form))
/**
 * The id, the community and the member flag go in the query here, where the puts above send them
 * in the body.
 */
export const deleteknowledgeCircleNotice = (params: OfCommunity): Promise<unknown> =>
  http.delete(one(circle('note/'), params.id), { params: asMember(params) })

export interface TaskForm {
  title: string
  assignmentContent: string
  knowledgeId: string
  /** None: as many as they like. */
  worksMaxNum?: number | null
  /** Who takes part from the beginning, joined with ",". */
  memberIds?: string
}
/** The published ones, and all of them for those who look after the community. `id`: the community. */
export const getKnowledgeCircleTaskList = (params: Paging & { id: string }): Page<CommunityTask> =>
  http.get(task('/further/pages'), { params })
export const getKnowledgeCircleTaskManageList = (
  params: Paging & { id: string; title?: string },
): Page<CommunityTask> => http.get(task('/pages'), { params })
export const getTaskDetail = (id: string): Promise<CommunityTask> =>
  http.get(one(task('/detail/'), id), { params: { id } })
/**
 * Answers with the new task, and unlike a notice the body goes out without `adminFlag`.
 */
export const createTask = (body: TaskForm, from: object): Promise<CommunityTask> => sendOnce(task(''), body, form, from)
export const updateTask = (body: TaskForm & { id: string }): Promise<unknown> =>
  http.put(one(task('/'), body.id), body, form)
export const knowledgeCirclePublishTask = (body: OfCommunity): Promise<unknown> =>
  http.put(one(task('/publish/'), body.id), body, form)
export const removeknowledgeCircleTask = (params: OfCommunity): Promise<unknown> =>
  http.delete(one(task('/'), params.id), { params })
export const registTask = (body: OfCommunity): Promise<unknown> => http.post(one(task('/enroll/'), body.id), body, form)
/** How many works the member has handed in, and may. */
export const checkApplication = (params: { id: string; assignmentId: string }): Promise<Allowance> =>
  http.get(task('/upload-restriction'), { params })
export const getRegisteredMembers = (params: Paging & { assignmentId: string; knowledgeId: string }): Page<PersonRow> =>
  http.get(task('/enroll-member/pages'), { params })
export const getRegisteredWorksList = (params: Paging & { id: string }): Page<WorkRow> =>
  http.get(task('/question/pages'), { params })
/** The member's own articles that can be handed in. */
export const getSubmitWorksList = (
  params: Paging & { assignmentId: string },
): Page<Pick<Article, 'id' | 'title' | 'enjoyType' | 'shareName'>> =>
  http.get(task('/enroll-question/pages'), { params })
/**
 * The answer has its own `success`, so a promise that resolves doesn't yet mean that the works
 * were taken; the caller has to read it.
 */
export const submitWorks = (body: {
  questionIds: string
  assignmentId: string
  knowledgeId: string
}): Promise<{ success: boolean }> => http.post(task('/submit-question'), body, form)

export const getKnowledgeCircleMemberList = (params: Paging & { id: string; fullName?: string }): Page<PersonRow> =>
  http.get(person('pages'), { params })
/** `type`: the role that the member has now. */
export const knowledgeCircleSetAdmin = (body: OfCommunity & { type: MemberType }): Promise<boolean> =>
  isDone(http.put(one(person('auth/'), body.id), asMember(body), form))
/**
 * `person('')` ends in the slash that `one` relies on, which gives the member's own address.
 */
export const removeknowledgeCircleMember = (params: OfCommunity): Promise<unknown> =>
  http.delete(one(person(''), params.id), { params: asMember(params) })
/**
 * Not paged: the whole list comes as a bare array, or null.
 */
export const getKnowledgeCircleApplyList = (params: { knowledgeId: string }): Promise<PersonRow[] | null> =>
  http.get(person('apply/list'), { params })
/** `auditStatus` 1 lets the member in, 2 refuses. */
export const knowledgeCircleExamineMember = (body: OfCommunity & { auditStatus: 1 | 2 }): Promise<unknown> =>
  http.post(person('audit'), body, form)

/**
 * Figures live under another prefix than the rest, "aggregation/knowledge/", so `service` can't
 * build these addresses.
 */
const figures = (path: string) => servicePath(`aggregation/knowledge/${path}`)
export const getRankList = (params: {
  knowledgeCircleId: string
  timeDimension: number
  rankType: number
}): Promise<MemberRankEntry[] | null> => http.get(figures('member/rank'), { params })
interface FiguresQuery {
  knowledgeCircleId: string
  timeDimension: number
}
/**
 * The keys are whatever the service sends, and the type checks none of them: a name that is
 * missing reads as undefined at run time.
 */
export const getAnalyseKeyData = (params: FiguresQuery): Promise<Record<string, number>> =>
  http.get(figures('analyse/keyData'), { params })
export const getAnalyseChart = (
  params: FiguresQuery & { viewType: number },
): Promise<{ date: string; value: number }[]> => http.get(figures('analyse/chart'), { params })
/**
 * Takes the same query as the figures above but is served from the knowledge-operation prefix, as
 * is the ranking of tasks.
 */
export const getHotContentRank = (params: FiguresQuery): Promise<WorkRow[] | null> =>
  http.get(service('question/circle/hot-question'), { params })
export const getHotTaskRank = (params: FiguresQuery): Promise<CommunityTask[] | null> =>
  http.get(task('/hot-assignment'), { params })
