import { servicePath } from '@/common/api/paths'
import { countSoFar, type ListPage } from '@/common/format/paging'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { KnowledgeCircle, SharedArticle, Sharer } from '~/packages/saas-components/api/knowledgeOperationHome.api'
import { getHotQuestionList, type RankedQuestion, type RankedTopic } from '~/packages/saas-components/api/saasRank.api'
import { loadRanking } from '~/packages/saas-components/base/ranks/loadRanking'
import { getShared } from './more.api'

interface Asked { id: string; /** How it is sorted, or the time that is ranked. */ type?: string; page: number; pageSize: number }
export type MoreItem = Sharer | SharedArticle | KnowledgeCircle | RankedTopic | RankedQuestion

const shared = (path: string) => ({ id, ...query }: Asked) => getShared<MoreItem>(servicePath(`knowledge-operation/${path}`), { moduleHomeConfigId: id, ...query })

/** All of what a section or block of a home shows a few of, by its kind. */
export const MORE: Record<string, (asked: Asked) => Promise<ListPage<MoreItem>>> = {
  enjoy: shared('come-enjoy/home/find-come-enjoy/page'),
  content: shared('question/home/find-question/page'),
  circle: (asked) => shared(`knowledge-circle/more-pages${useLoginStore().isLogin ? '' : '-guest'}`)(asked),
  async topic({ type = 0, page, pageSize }) {
    const items = await loadRanking['rank-topic'](type, { page, pageSize })
    return { items, recordCount: countSoFar(page, pageSize, items.length) }
  },
  question: ({ type = 0, page, pageSize }) => getHotQuestionList(type, { page, pageSize }),
}
