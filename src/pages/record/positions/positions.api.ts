import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export interface PositionProgressRow {
  positionId: string
  name: string
  organizationName?: string
  /** Of what the position asks for. */
  requireCompleteCount?: number
  requireTotalCount?: number
}
export const getPositionStudyProgressApi = (): Promise<PositionProgressRow[]> => http.get(servicePath('course-study/position/front/find-position-study-progress'))
