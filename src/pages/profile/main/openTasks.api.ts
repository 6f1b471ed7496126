import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

const UNFINISHED = 1
/** The unfinished study tasks, the oldest first; enough to find the next deadline. */
export const getOpenTasks = (): Promise<{ items?: { name: string; endTime?: number }[] }> =>
  http.get(servicePath('human/task/front/list'), {
    params: { page: 1, pageSize: 20, type: '', orderSort: 1, completeStatus: UNFINISHED },
  })
