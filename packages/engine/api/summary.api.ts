/*
 * Fetches the summary figures for students, superiors, lecturers and classes, and the dashboards.
 * Plain questions go through asks; the others call http themselves, for a cache setting, a full
 * response or an id in the path.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { HttpResponse } from '@/common/request/http.types'
import { asks } from './asks.api'

export const getStudySummaryApi = asks('aggregation/student/summary')
export const getTaskNum = asks('aggregation/superior/summary')
export const lecturerDashboardApi = (params: object): Promise<unknown> =>
  http.get(servicePath('aggregation/lecturer/summary'), {
    params,
    cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: 86_400 },
  })
export const lecturerRecord = asks('aggregation/lecturer/plan-detail')
export const getDataConfigApi = asks('aggregation/class/summary')

interface DashboardQuery {
  memberId: string
  callBackUrl: string
  uri: string
}
/**
 * These paths go to http as they are, without servicePath.
 */
const boards = (path: string) => `davinci/api/v3/data-dashboard-info/${path}`
/** The whole response: whoever asks judges by status and body. */
export const getDashboardPermission = (params: DashboardQuery): Promise<HttpResponse<unknown>> =>
  http.request({ method: 'GET', url: boards('dashboard/show'), params })
/**
 * memberId is sent twice: in the path, through idPath, and again among the params.
 */
export const dashListApi = (params: DashboardQuery): Promise<unknown> =>
  http.get(boards(`findDashBoards/${idPath(params.memberId)}`), { params })

// The service offers these, too; no page asks for them yet.

export const getResourceCover = asks('aggregation/business/info')
