import { servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

/** 1 a course, 2 a live class, 3 a live room. */
export type ApprovalKind = 1 | 2 | 3
/** 0 waits, 1 approved, 2 refused. */
export type ApprovalStatus = 0 | 1 | 2
export interface ApprovalInfo {
  /** Of what is to be approved. */
  id: string
  processId: string
  name: string
  kind: ApprovalKind
  status: ApprovalStatus
  submitName?: string
  createTime?: number
  description?: string
  coverPath?: string
  organizationName?: string
  /** Members who may decide. */
  approverIds?: string[]
  handleName?: string
  handleTime?: number
  opinion?: string
}
export interface ApprovalMember {
  id?: string
  fullName: string
  memberDetail?: { headPortraitPath?: string }
  organization?: { companyName?: string }
}

/** `id`: of the approval, or of what it is about. */
export const getApproval = (id: string): Promise<ApprovalInfo> =>
  http.get(servicePath('system/approval/front/detail'), { params: { id } })
export const decideApproval = (body: { id: string; status: 1 | 2; opinion: string }): Promise<void> =>
  http.put(servicePath('system/approval/front/decide'), body)
export const getApprovalMembers = (params: { ids: string }): Promise<ApprovalMember[]> =>
  http.get(servicePath('human/member/front/find-by-ids'), { params })

export const ifExistTask: Actions['ifExistTask'] = async ({ processinessId: id, userId: memberId }) =>
  Boolean(await http.get(servicePath('human/todo-task/approval-exists'), { params: { id, memberId } }))
