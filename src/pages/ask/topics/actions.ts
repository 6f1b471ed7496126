/*
 * Names the module that serves each topic action; a module is imported when its function is
 * called, not at the start.
 */
import type { ServedActions } from '@/common/dispatch'

const topics = () => import('../shared/topics/topics.api')
const follows = () => import('../shared/topics/followTopic')

export default {
  getTopics: topics,
  getTopicListSync: topics,
  setTopicFollow: topics,
  topicSquareAttention: follows,
  topicSquareCancelAttention: follows,
} satisfies ServedActions
