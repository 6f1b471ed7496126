/*
 * Serves the action that loads an article, importing its code only when the action runs.
 */
import type { ServedActions } from '@/common/dispatch'

export default {
  'knowledgeOperation/getArticleDetailData': async () => {
    const { getArticleDetailData } = await import('./loadArticle')
    return { 'knowledgeOperation/getArticleDetailData': getArticleDetailData }
  },
} satisfies ServedActions
