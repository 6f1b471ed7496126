import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

interface Guide { guideStudyId: string; recordId: string }

export const getCoursePracticeListApi = async (params: Guide): Promise<Record<string, unknown>[]> => await http.get<Record<string, unknown>[] | null>(servicePath('course-study/guide-study/practice'), { params }) ?? []
export const resetCoursePracticeApi = (guide: Guide): Promise<void> => http.post(servicePath('course-study/guide-study/practice/reset'), guide)
