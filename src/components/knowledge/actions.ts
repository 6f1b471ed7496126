/*
 * Names the knowledge actions and how to load their code, which is imported only when asked for.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/knowledge'

const requests = () => import('@/common/api/knowledge.api')

export default {
  getKnowledgeInfo: requests,
  getJudgeDownload: requests,
  setKnowledgeDownCount: requests,
  SET_NEW_KNOWLEDGE_RESOURCE: () => import('./newKnowledge'),
} satisfies ServedActions
