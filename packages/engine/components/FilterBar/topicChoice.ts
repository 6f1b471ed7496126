import type { Named } from '../../api/courseStudy.types'

/** A kind of topic and up to five topics of it; without topics all of that kind. */
export interface TopicChoice {
  type: Named
  topics: Named[]
}
export const noTopic = (): TopicChoice => ({ type: { id: '', name: '' }, topics: [] })

/** As the lists are asked for it. */
export const topicQuery = ({ type, topics }: TopicChoice): { topicTypeId: string; topicId: string } => ({
  topicTypeId: type.id,
  topicId: topics.map(({ id }) => id).join(),
})
export const topicText = ({ type, topics }: TopicChoice): string => topics[0]?.name || type.name
