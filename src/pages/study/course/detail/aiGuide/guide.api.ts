import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** Of a course's files: each guide belongs to one. */
export const getDocumentGuideApi = async (params: {
  courseId: string
  attachmentIds: string
}): Promise<{ id: string }[]> =>
  (await http.get<{ id: string }[] | null>(servicePath('course-study/document-guide/list'), { params })) ?? []

export interface GuideQuestion {
  id: string
  content: string
  /** Second of the medium. */ askTime?: number
}
/** What members like to ask about the course; `isRefresh`: others than before. */
export const getRecommendList = async (params: { id: string; isRefresh: boolean }): Promise<GuideQuestion[]> =>
  (await http.get<GuideQuestion[] | null>(servicePath('course-study/knowledge/recommend-question'), { params })) ?? []
