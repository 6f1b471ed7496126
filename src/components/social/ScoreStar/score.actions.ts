import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

export const componentsScore: Actions['componentsScore'] = (businessId) => http.get('course-study/score/mine', { params: { businessId } })
export const componentsScoreSubmit: Actions['componentsScoreSubmit'] = (rating) => http.post('course-study/score', rating)
export const componentsScoreSubmitMatch: Actions['componentsScoreSubmitMatch'] = (rating) => http.post('mix-biz/process-works/member-score', rating)
