import { refusal } from '@/common/feedback/refusal'
import { textsFor } from '@/common/i18n/i18n'
import { statusOf } from '@/common/request/failure'
import { useLoginStore } from '@/common/stores/login/login.store'
import { getContentDetail } from '../shared/article.api'
import { useKnowledgeOperationStore } from '../shared/knowledgeOperation.store'
import type { Article } from '../shared/knowledge.types'

/** Loads an article for its page, which then shows it at once. */
export async function getArticleDetailData({ id }: { id: string }): Promise<Article> {
  const { isLogin } = useLoginStore()
  try {
    const article = await getContentDetail({ id })
    useKnowledgeOperationStore().SET_ARTICAL_DETAIL(article)
    return article
  } catch (failure) {
    if (isLogin || statusOf(failure) !== 401) throw failure
    // No sign-in of theirs has run out.
    await textsFor('/src/pages/knowledge-operation')
    throw refusal('mrl.article.forMembers')
  }
}
