import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

// Several blocks of a home ask for these counts, and again at every visit: an answer serves for five minutes.
const cacheConfig = { isCache: true, isStorage: 'mrlStore', isExpires: 300 } as const

export const getTaskNoticeCount = (): Promise<{ noticeCount?: number }> => http.get(servicePath('human/task/get-task-notice-count'), { cacheConfig })
export const getTodoCount = (): Promise<{ recordCount?: number }> => http.get(servicePath('human/todo-task/count'), { cacheConfig })
/** Steps of training workflows that wait for the member; an edition without a version has no workflows. */
export const myProcessTaskCountApi = async (): Promise<{ count?: number }> =>
  window._version_ ? http.post(`gwapi/v1/saas-stu/app/${window._version_}/flow/api/training/app/myProcessTaskCount`, { status: 0 }, { headers: { permitEnable: 'false' } }) : {}
