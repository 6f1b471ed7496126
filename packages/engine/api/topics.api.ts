import { asks } from './asks.api'
import type { Named } from './courseStudy.types'

/** Kinds of topic; `all`: those that are switched off as well. */
export const topicTypeApi = asks<Named[]>('system/topic-type/front', 'system/topic-type/front-guest')
export const topicListApi = asks<Named[]>('system/topic/select-front', 'system/topic/select-front-guest')
