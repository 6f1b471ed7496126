import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { KnowledgeCircle, SharedArticle, Sharer } from '~/packages/saas-components/api/knowledgeOperationHome.api'
import {
  getHotQuestionList,
  getHotTopicList,
  type RankedQuestion,
  type RankedTopic,
} from '~/packages/saas-components/api/saasRank.api'
import { getShared } from './more.api'

interface Asked {
  id: string
  /** How it is sorted, or the time that is ranked. */ type?: string
  /** Whose home it is. */ homeConfigId?: string
  companyId?: string
  page: number
  pageSize: number
}
/** Rankings also tell when they were counted. */
type MorePage = ListPage<MoreItem> & { updateTime?: number }
export type MoreItem = Sharer | SharedArticle | KnowledgeCircle | RankedTopic | RankedQuestion

const shared =
  (path: string) =>
  ({ id, ...query }: Asked) =>
    getShared<MoreItem>(servicePath(`knowledge-operation/${path}`), { moduleHomeConfigId: id, ...query })

const ranked =
  (ask: typeof getHotTopicList | typeof getHotQuestionList) =>
  ({ id: _id, type = '0', ...query }: Asked) =>
    ask(type, query)

/** All of what a section or block of a home shows a few of, by its kind. */
export const MORE: Record<string, (asked: Asked) => Promise<MorePage>> = {
  enjoy: shared('come-enjoy/home/find-come-enjoy/page'),
  content: shared('question/home/find-question/page'),
  circle: (asked) => shared(`knowledge-circle/more-pages${useLoginStore().isLogin ? '' : '-guest'}`)(asked),
  topic: ranked(getHotTopicList),
  question: ranked(getHotQuestionList),
}
