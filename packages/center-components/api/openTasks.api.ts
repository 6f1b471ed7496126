import { servicePath } from '@/common/api/paths'
import { now } from '@/common/clock'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { StudentTaskItem } from '@/contracts/engine'

export interface OpenTask extends StudentTaskItem {
  status?: number
  startTime?: number | null
  endTime?: number | null
}

const UNFINISHED = 1
/** The unfinished study tasks, of all kinds or of some; enough of them to find the next deadline. */
export const getOpenTasks = (type = ''): Promise<Partial<ListPage<OpenTask>>> =>
  http.get(servicePath('human/task/front/list'), {
    params: { page: 1, pageSize: 50, type, orderSort: 1, completeStatus: UNFINISHED },
  })

/** Those that still run out, the next one first. */
export const byDeadline = <Task extends Pick<OpenTask, 'endTime'>>(tasks: readonly Task[] = []): Task[] =>
  tasks.filter(({ endTime }) => endTime && endTime > now()).sort((one, other) => one.endTime! - other.endTime!)
