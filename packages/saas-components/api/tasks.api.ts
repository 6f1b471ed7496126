import { askTaskCount } from '@/common/api/home.api'
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'

export const getTaskNoticeCount = (): Promise<{ noticeCount?: number } | null> =>
  askTaskCount('human/task/get-task-notice-count')
export const getTodoCount = (): Promise<{ recordCount?: number } | null> => askTaskCount('human/todo-task/count')
/** An edition without a version has no workflows, and companies switch them on. The count in the footer goes by the same switch. */
const hasWorkflows = () => Boolean(window._version_) && useSysStore().paasTrainSwitch === 1
/** Steps of training workflows that wait for the member. */
export const myProcessTaskCountApi = async (): Promise<{ count?: number }> =>
  hasWorkflows()
    ? http.post(
        `gwapi/v1/saas-stu/app/${window._version_}/flow/api/training/app/myProcessTaskCount`,
        { status: 0 },
        { headers: { permitEnable: 'false' } },
      )
    : {}

export interface OpenTodo {
  id?: string
  name?: string
  businessType: number
  businessId: string
  createTime?: number
  startTime?: number
}
export const getTodoTasks = (params: {
  page: number
  pageSize: number
  status: 0
}): Promise<{ items?: OpenTodo[]; recordCount?: number }> => http.get(servicePath('human/todo-task'), { params })
/** Steps of training workflows, as to-dos. */
export const myProcessTaskListApi = async (): Promise<OpenTodo[]> => {
  if (!hasWorkflows()) return []
  const { data } = await http.post<{ data?: { records?: { busName: string; createTime?: number }[] } }>(
    `gwapi/v1/saas-stu/app/${window._version_}/flow/api/training/app/myProcessTaskList`,
    { current: 1, size: 10, status: 0 },
    { headers: { permitEnable: 'false' } },
  )
  return (data?.records ?? []).map(({ busName: name, createTime }) => ({
    name,
    createTime,
    businessType: 10,
    businessId: '',
  }))
}

/** What the member is asked to study. */
export interface HomeTask {
  id: string
  businessId: string
  businessType: number
  name: string
  status: number
}
export const getHomePageTaskRecord = (params: { size: number }): Promise<HomeTask[]> =>
  http.get(servicePath('aggregation/task/get-home-page-task-record'), { params })
