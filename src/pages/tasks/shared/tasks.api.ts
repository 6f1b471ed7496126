import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { TaskBusinessType, TodoBusinessType } from '@/contracts/tasks'

/** What the platform, a supervisor or the member's position asks the member to study. */
export interface TaskStudyItem {
  id: string
  /** What the task points to. */
  businessId: string
  businessType: TaskBusinessType
  name: string
  /** 1 unfinished, 2 not started, 3 finished, 4 ended. */
  status: number
  /** Of study pushes: 3 over; state of the push, 5 withdrawn; days left. */
  taskStatus?: number
  pushStatus?: number
  remainDays?: number
  startTime?: number | null
  endTime?: number | null
  /** Percent. */
  rate?: number | null
  coverPath?: string
  ojtCoverPath?: string
  /** How the member came to a course or subject. */
  registerDetail?: { type?: number }
  totalTask?: number
  /** Where any other task came from, 1 to 8. */
  sourceForm?: number
  ojtInfo?: OjtPlan
}
interface OjtPlan {
  ojtId?: string
  ojtType?: number | string
  ojtName?: string
}

export interface TaskStudyQuery {
  page: number
  pageSize: number
  /** Codes joined by commas. */
  type?: string
  orderSort?: number
  completeStatus?: number
  queryTimeStart?: number
  queryTimeEnd?: number
}
/** The plans behind tasks of the kind "OJT". */
export const getOJTIds = (params: { ids: string }): Promise<OjtPlan[] | undefined> =>
  http.get(servicePath('training/ojt-info/front/ojt-task/get-info-by-ids'), { params })
/** How many, by kind. */
export type CountsByKind = Record<string, number>

/** Old tasks lie in an archive of their own. */
export const getTaskStudyList = (params: TaskStudyQuery, isArchive: boolean): Promise<ListPage<TaskStudyItem>> =>
  http.get(servicePath(isArchive ? 'history/task/front/list' : 'human/task/front/list'), { params })
export const getTaskCount = (): Promise<CountsByKind | null> => http.get(servicePath('human/task/front/count'))

/** What waits for the member as teacher, lecturer, examiner or approver. */
export interface TodoItem {
  id?: string
  businessType: TodoBusinessType
  businessId: string
  name?: string
  createTime?: number
  endTime?: number | null
  /** Of a training class that is managed. */
  status?: number
  submitName?: string
  submitMemberId?: string
  /** 2: the paper is marked again. */
  todoType?: number
  /** Set while an approval can be opened. */
  approvalType?: number
  approvalOriginType?: 'course' | 'gensee' | 'live'
  fromType?: number
  /** An approval's process, a lesson's class. */
  fromBusinessId?: string
  classActivity?: { businessId: string; ownerId: string; startTime?: number; endTime?: number }
  accessInfo?: { isViewPaper?: number }
  recordInfo?: { id?: string }
  extParams?: string
  /** Of a workflow. */
  procInstTitle?: string
  taskInstId?: string
}

export interface TodoQuery {
  page: number
  pageSize: number
  status: number
  name?: string
  businessType?: number | ''
}

export const getTaskTodoList = (params: TodoQuery): Promise<ListPage<TodoItem>> =>
  http.get(servicePath('human/todo-task'), { params })
export const getToDoTaskCount = (): Promise<CountsByKind | null> =>
  http.get(servicePath('human/todo-task/count-by-type'))
/** Whether an approval still waits. */
export const validateExist = ({ fromBusinessId }: TodoItem): Promise<unknown> =>
  http.get(servicePath('human/todo-task/approval-exists'), { params: { id: fromBusinessId } })

interface Paper {
  examRecordId: string
}
type PaperState = Promise<{ status?: number | string }>
const askPaper =
  (path: string) =>
  (params: Paper): PaperState =>
    http.get(servicePath(`exam/mark/${path}`), { params })
/** "1": the paper lies in the archive. */
export const validateArchiverApi = askPaper('is-archived')
/** 1: it may be marked, and it is open for this member now. */
export const validateRemarkPaperApi = askPaper('may-mark')
export const validatePaperApi = askPaper('is-open')
