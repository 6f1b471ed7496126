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

/** Asked at each start: the last answer may be in another language. Other types have none. */
export async function hotTopicApi(type: string): Promise<void> {
  const store = useSearchStore()
  const request = Object.entries(REQUESTS).find(([name]) => name === type)?.[1]
  if (!request) return
  const { organization } = await whenSettings()
  store.searchHotTopicDatas[type] = (await request({ limit: 10, organizationId: organization?.id })) ?? []
}
