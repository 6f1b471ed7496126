import { whenSettings } from '@/common/session/session'
import {
  getHotTopicCourseDatas,
  getHotTopicDatas,
  getHotTopicKnowledgeDatas,
  getHotTopicSubjectDatas,
} from '../shared/search.api'
import { useSearchStore } from '../shared/search.store'

const REQUESTS = {
  all: getHotTopicDatas,
  course: getHotTopicCourseDatas,
  subject: getHotTopicSubjectDatas,
  knowledge: getHotTopicKnowledgeDatas,
}

/** Once for each type; other types have none. */
export async function hotTopicApi(type: string): Promise<void> {
  const store = useSearchStore()
  const request = Object.entries(REQUESTS).find(([name]) => name === type)?.[1]
  if (!request || store.searchHotTopicDatas[type]?.length) return
  const { organization } = await whenSettings()
  store.searchHotTopicDatas[type] = (await request({ limit: 10, organizationId: organization?.id })) ?? []
}
