import { servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

export const componentsScore: Actions['componentsScore'] = (businessId) =>
  http.get(servicePath('course-study/score'), { params: { businessId } })
export const componentsScoreSubmit: Actions['componentsScoreSubmit'] = (rating) =>
  http.post(servicePath('course-study/score'), rating)
export const componentsScoreSubmitMatch: Actions['componentsScoreSubmitMatch'] = (rating) =>
  http.post(servicePath('mix-biz/process-works/member-score'), rating)
