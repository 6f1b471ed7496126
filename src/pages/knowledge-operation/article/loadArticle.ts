import { getContentDetail } from '../shared/article.api'
import { useKnowledgeOperationStore } from '../shared/knowledgeOperation.store'
import type { Article } from '../shared/knowledge.types'

/** Loads an article for its page, which then shows it at once. */
export async function getArticleDetailData({ id }: { id: string }): Promise<Article> {
  const article = await getContentDetail({ id })
  useKnowledgeOperationStore().SET_ARTICAL_DETAIL(article)
  return article
}
