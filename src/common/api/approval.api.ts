import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { courseData, findIdsGenseeInfo, findIdsLiveInfo, type SourceRecord } from './course.api'
import { servicePath } from './paths'

export interface ApprovalItem {
  /** May carry more after a "_". */
  businessId: string
  processInstanceId?: string
  originator?: string
  startTime?: number
  organizationName?: string
  approvalContent?: string
  /** 1 course, 2 live class, 3 live room. */
  approvalType?: 1 | 2 | 3
  [field: string]: unknown
}

export const sourceId = ({ businessId }: ApprovalItem): string => String(businessId).split('_')[0]!
const askSources = (params: { ids: string }) => [courseData(params), findIdsGenseeInfo(params), findIdsLiveInfo(params)]

interface ApprovalQuery {
  type?: string
  [field: string]: unknown
}
const askRecords = (params: ApprovalQuery): Promise<ListPage<ApprovalItem>> =>
  http.get(servicePath('system/student-approved-record-like'), { params })

/** What waits for the member's approval ("unApproved") or has had it, with name and organisation of what it is about. */
export async function getApprovals(params: ApprovalQuery): Promise<ListPage<ApprovalItem>> {
  const reply = await askRecords(params)
  const items = reply?.items ?? []
  if (!items.length) return reply
  try {
    const lists = await Promise.all(askSources({ ids: items.map(sourceId).join(',') }))
    const records = lists.flatMap((list) => list ?? [])
    for (const item of items) {
      const source = records.find(({ id }) => id === sourceId(item))
      if (source)
        Object.assign(item, {
          organizationName: source.organization?.name,
          approvalContent: source.name || source.subject,
          approvalType: source.approvalType,
        })
    }
    return reply
  } catch (failure) {
    console.error('请求失败，原因如下', failure)
    throw failure
  }
}

// The service offers these, too; no page asks for them yet.

/** Asked for "approved" it gives what still waits. */
export async function getApprovedApi(params: ApprovalQuery): Promise<ListPage<ApprovalItem>> {
  if (params.type !== 'approved') return getApprovals(params)
  await askRecords(params)
  return getApprovals({ ...params, type: 'unApproved' })
}

/** Courses (1), live classes (2) and live rooms (3) in one list; none when one of them can't be had. */
export async function mergeApprovalSources(params: { ids: string }): Promise<SourceRecord[]> {
  try {
    const lists = await Promise.all(askSources(params))
    return lists.flatMap((list, index) =>
      (list ?? [])
        .filter(Boolean)
        .map((record) => (record.approvalOriginType ? { ...record, approvalOriginType: index + 1 } : record)),
    )
  } catch (failure) {
    console.warn('approval sources', failure)
    return []
  }
}
