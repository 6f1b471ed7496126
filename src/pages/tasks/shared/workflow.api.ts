import { http } from '@/common/request/http'
import { getLearnPlatform } from '@/common/session/session'
import type { PaasTemplate } from '@/contracts/lowCode'

// The workflow service of the low-code platform.
const own = { headers: { permitEnable: 'false' } }
const service = (path: string) => `gwapi/v1/workflow/workflow/${path}`

export interface WorkflowTask {
  taskInstId: string
  procInstId: string
  procInstTitle: string
  createTime?: number
  /** Who began the process. */
  submitName?: string
}
interface WorkflowPage {
  data?: { records?: WorkflowTask[]; total?: number }
}

/** Steps that wait for the member (0), or that they have dealt with (1). */
export const getProcessCenter = ({
  status,
  ...params
}: {
  status: 0 | 1
  procInstTitle?: string
  current: number
  size: number
}): Promise<WorkflowPage> =>
  http.get(service(`task-inst/${status ? 'finished-work' : 'todo-work'}/page`), {
    params: { companyId: getLearnPlatform().companyId, ...params },
    ...own,
  })

export type ApproveAction = 'agree' | 'reject' | 'forward' | 'saveTask'

/** One step of a process, as its page shows it. */
export interface WorkflowDetail {
  taskInstId: string
  procInstId: string
  procInstTitle: string
  /** 0: waits for this member. */
  status: number
  /** The low-code page with the task's form. */
  appPageId?: string
  handleButton?: ApproveAction[]
  approveConfig?: { commentRequired?: boolean; hasAttachments?: boolean; attachmentsRequired?: boolean }
  /** What was saved for later. */
  handleAdvice?: string
  /** Ids joined by commas. */
  attachmentId?: string
}
export interface WorkflowStep {
  id: string
  nodeName: string
  handler: string
  portrait?: string
  action: ApproveAction | 'start' | 'wait'
  advice?: string
  time?: number
  attachmentId?: string
}

export const getDetail = (taskInstId: string): Promise<{ data: WorkflowDetail }> =>
  http.get(service('task-inst/detail'), { params: { taskInstId }, ...own })
export const getLog = (procInstId: string): Promise<{ data: WorkflowStep[] }> =>
  http.get(service('task-inst/trace'), { params: { procInstId }, ...own })

export interface Approval {
  taskInstId: string
  advice: string
  attachmentId: string
  /** To whom the step is handed on. */ memberId?: string
}
export const decide = (action: ApproveAction, body: Approval): Promise<unknown> =>
  http.post(service(`task-audit/${action}`), body, own)

/** The list comes as it is, or wrapped like the platform's other answers. */
export async function getPaasTemplate(): Promise<PaasTemplate[]> {
  const answer = await http.get<PaasTemplate[] | { data?: PaasTemplate[] } | null>(
    'gwapi/v1/saas/portal/page-template/1/1',
    own,
  )
  return (Array.isArray(answer) ? answer : answer?.data) ?? []
}
