import { servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

export const getCoursePracticeListApi: Actions['getCoursePracticeListApi'] = async (params) =>
  (await http.get<Record<string, unknown>[] | null>(servicePath('course-study/guide-study/practice'), { params })) ?? []
export const resetCoursePracticeApi: Actions['resetCoursePracticeApi'] = (guide) =>
  http.post(servicePath('course-study/guide-study/practice/reset'), guide)
