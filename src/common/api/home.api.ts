import { http } from '@/common/request/http'
import { idPath, servicePath } from './paths'
import { sysAPI } from './sysPaths'

// Counts and notices that the home frame and its popups show.

export const messageAllMessageNumber = (): Promise<{ innerCount?: number; atCount?: number }> =>
  http.get(servicePath('human/message/all-message-number'))

let visit = 0
export const forgetTaskCounts = (): void => void visit++
/** The frame and the pages in it ask for the same counts: an answer serves all, until the member goes where tasks are done. */
export const askTaskCount = <T>(path: string): Promise<T | null> =>
  http.get(servicePath(path), {
    cacheConfig: { isCache: true, isStorage: 'mrlStore', isExpires: 10, skey: String(visit) },
  })

export const getStudyTaskCount = async (): Promise<number> =>
  (await askTaskCount<{ noticeCount?: number }>('human/task/get-task-notice-count'))?.noticeCount ?? 0
export const getTodoTaskCount = async (): Promise<number> =>
  (await askTaskCount<{ recordCount?: number }>('human/todo-task/count'))?.recordCount ?? 0
/** Open steps of the member's workflows. */
export async function getProcessTaskCount(): Promise<number> {
  const answer = await http.get<{ count?: number; data?: number }>(
    'gwapi/v1/workflow/workflow/task-inst/todo-work/count',
    { params: { status: 0 }, headers: { permitEnable: 'false' } },
  )
  return answer?.count ?? answer?.data ?? 0
}

export interface SystemNotice {
  id: string
  /** 3: tells of the yearly study bill. */
  type: number
  title: string
  /** Rich text. */
  content: string
  /** 2: show the notice's own text. */
  popupContent?: number
}
export const getNoticeApi = (params: { from: number; readStatus: number }): Promise<SystemNotice[]> =>
  http.get(sysAPI().publicNotice, { params })
export const noticeInsert = (id: string): Promise<unknown> =>
  http.put(`${sysAPI().insertReadStatus}/${idPath(id)}`, { from: 2 })
/** Without a bill the answer has no `id`. */
export const getStudyBilling = (): Promise<{ id?: string; [field: string]: unknown }> =>
  http.get(servicePath('course-study/study-billing/mine'))
