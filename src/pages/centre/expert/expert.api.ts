import { idPath, servicePath } from '@/common/api/paths'
import { type ListPage, pageOf } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import type { PostTag } from '@/contracts/ask'
import type { ExpertContent, PeopleRow, TopicRow } from '~/packages/center-components/api/expert.types'
import { asks, tells } from '~/packages/engine/api/asks.api'
import { topicListApi, topicTypeApi } from '~/packages/engine/api/topics.api'
import type { Paging } from '../shared/centre.api'

export { attentionTopic, expertListApi, getInterestApi } from '~/packages/center-components/api/expertCenterInfo.api'

/** A post, an answer or a question that waits for one, as the lists of the expert hold it. */
export interface ExpertContentRecord extends ExpertContent {
  /** Of a post: 1 question, 2 article, 3 share. Of an answer: 1 to a post, else to somebody's reply. */
  type?: number
  createMember?: { id?: string; fullName?: string; headPortraitPath?: string; isExpert?: boolean } | null
  toMember?: { fullName?: string } | null
  contentTxt?: string
  videoId?: string
  videoPath?: string
  videoCoverPath?: string
  essenceStatus?: number
  /** The company's own expert centre opens and closes it. */
  expertManage?: boolean
  /** The member wrote it. */
  isCreator?: boolean
  questionId?: string
  audit?: { auditNote?: string } | null
  attention?: { id?: string | null } | null
}

export interface ContentQuery extends Paging {
  /** Empty: the whole time. */
  timeType?: string
  expertId?: string
}
type Contents = (query: ContentQuery) => Promise<ListPage<ExpertContentRecord>>
export const expertMyContent: Contents = asks('mix-biz/question/my-content-list')
export const expertMyDiscuss: Contents = asks('mix-biz/discuss/my-discuss')
interface OwnPost extends Pick<ExpertContentRecord, 'id' | 'type' | 'title' | 'img' | 'auditStatus' | 'status'> {
  text?: string
  praiseId?: string | null
}
const askOwnPosts: (query: Paging & { type: number }) => Promise<ListPage<OwnPost>> =
  asks('mix-biz/expert/mine/content')
/** The expert's own posts of one kind: 1 questions, 2 articles. Their service doesn't say whose they are. */
export async function getProfileExpertContent(
  query: Paging & { type: number },
): Promise<ListPage<ExpertContentRecord>> {
  const { items, recordCount } = pageOf(query, await askOwnPosts(query))
  const own = { subjectType: 1, isCreator: true, createMember: root.global.currentUser }
  return {
    recordCount,
    items: items.map(({ text, praiseId, ...post }) => ({
      ...post,
      ...own,
      contentTxt: text,
      praise: praiseId ? { id: praiseId } : null,
    })),
  }
}
export const expertWaitDiscuss: Contents = asks('mix-biz/question/wait-content-discuss')

/* People and points */
export const subscriptionList: (query: Paging & { memberFullName: string }) => Promise<ListPage<PeopleRow>> = asks(
  'mix-biz/subscription/expert-subscription-record',
)
export const getFollowMe: (query: {
  timeType: string
  fullName: string
  /** Counts rows. */
  start: number
  pageSize: number
  businessId: string
}) => Promise<ListPage<PeopleRow>> = asks('mix-biz/attention/attention-members')
export interface ExpertPointRecord {
  id: string
  memberFullName: string
  createTime: number
  score?: number | null
}
/** `expertBusinessType`: 1 subscriptions, 2 rewards. */
export const getIntegralList: (
  query: Paging & { memberId: string; fullName: string; range: string; expertBusinessType: 1 | 2 },
) => Promise<ListPage<ExpertPointRecord>> = asks('bigdata/system/expert/integral/list')

export interface ExpertQualification {
  content?: string
  attachId?: string
  attachName?: string
  attachType?: number
}
export const expertQualifications: () => Promise<ExpertQualification | null> = asks(
  'mix-biz/qualifications/get-by-organization',
)

/* Topics */
export interface TagType {
  id: string
  name: string
}
export const getProfileTags: (query: { status: 1 }) => Promise<TagType[] | null> = topicTypeApi
/** The service needn't search by name. */
export async function getProfileTagsList({
  topicName = '',
  ...query
}: {
  typeId: string
  group: 1
  topicName?: string
}): Promise<PostTag[]> {
  const tags = (await topicListApi({ page: 1, pageSize: 1000, ...query, ...(topicName && { topicName }) })) ?? []
  return tags.filter(({ name }) => name.toLowerCase().includes(topicName.toLowerCase()))
}
export const manageTopic: (query: Paging & { statusStr: '1' }) => Promise<ListPage<TopicRow>> = asks(
  'mix-biz/expert-topic/find-topics-record',
)
/** Topics that an expert can ask to look after, by category. */
export interface TopicCategory extends TagType {
  total: number
  topics: PostTag[]
}
const askTopics: (query?: {
  topicName: string
}) => Promise<(Omit<TopicCategory, 'topics'> & { topics?: PostTag[] | null })[] | null> =
  asks('mix-biz/expert-topic/select')
export const getTopicList = async (query?: { topicName: string }): Promise<TopicCategory[]> =>
  ((await askTopics(query)) ?? []).map((category) => ({ ...category, topics: category.topics ?? [] }))
/** `status`: 1 looked after, 0 asked for. */
export interface OwnTopic {
  id: string
  status: number
  topic: { name: string }
}
export const expertTopicList: () => Promise<OwnTopic[]> = asks('mix-biz/expert-topic/find-topic-list')
export const applyTopic = tells<void>('mix-biz/expert-topic/apply')

// The service offers these, too; no page asks for them yet.
export const deleteTopic = tells<void>('mix-biz/expert-topic/cancel')
export const removeAttentionTopic = ({ id, ...more }: { id: string }): Promise<unknown> =>
  http.delete(servicePath(`mix-biz/attention/${idPath(id)}`), { params: { id, ...more } })
