import { reactive } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { useFollowedRows } from '@/components/social/useFollowedRows'
import { getGroomTopicNumberUrl, type TopicRow } from '../shared/topics/topics.api'

export interface Groom {
  topics: TopicRow[]
  change: () => void
  close: () => void
}

/** Topics that the feed recommends between its cards. Kept by the page: cards that leave the screen are drawn afresh. */
export function useGroomTopics(): Groom {
  const load = async () => {
    groom.topics = (await getGroomTopicNumberUrl({ page: 1, pageSize: 5, random: 5 }))?.items ?? []
  }
  const { submit } = useSubmit(() => load().catch(showFailure))
  const groom: Groom = reactive({ topics: [], change: submit, close: () => void (groom.topics = []) })
  useFollowedRows(() => groom.topics)
  quietly('recommended topics', load())
  return groom
}
