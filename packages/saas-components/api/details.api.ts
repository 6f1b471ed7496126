import { http } from '@/common/request/http'

/** What the services tell of a business object by its id; which fields come depends on the kind. */
export interface BusinessDetail {
  id: string
  name?: string
  coverPath?: string
  [field: string]: unknown
}

const findByIds = (path: string) => (ids: string): Promise<BusinessDetail[]> => http.post(path, { ids }, { encode: true })

export const getTrainingSourceByIds = findByIds('training/student/class-info/front/find-by-ids')
export const getActivitySourceByIds = findByIds('training/external-activity/list')
export const findExamsByIdsOld = findByIds('exam/exam/front/find-by-ids-old')
export const findResearchByIds = findByIds('exam/research-activity/front/find-by-ids')
export const findNewLivesByIds = findByIds('mix-biz/new/front/find-by-ids')
