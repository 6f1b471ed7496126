/*
 * Passes a file on to the knowledge store, which is looked up per call, not at import.
 */
import type { Actions } from '@/common/dispatch'
import { useKnowledgeStore } from './knowledge.store'

export const SET_NEW_KNOWLEDGE_RESOURCE: Actions['SET_NEW_KNOWLEDGE_RESOURCE'] = async (file) =>
  useKnowledgeStore().SET_NEW_KNOWLEDGE_RESOURCE(file)
