/*
 * Leads from a tapped to-do to its page, with the ids that the page needs taken from the record.
 * Papers and approvals may have been dealt with since the list was loaded, so those two ask first;
 * the others go by the record alone.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import { isApprovalOpen } from '../shared/approvals'
import {
  type Approval,
  type AuditWork,
  CLASS_ENDED,
  type ClassReport,
  type MarkPaper,
  messageAgencyMark,
  messageMarkPaper,
  type PositionAudit,
  type SatisfiedResearch,
} from './agency.api'

// Each opens the work behind a to-do. True: it is no longer there, and the group is to be loaded again.

export async function satisfiedResearch({
  classActivity: { businessId: id, ownerId: businessId, startTime: start, endTime: end, finishStatus, classInfo },
}: SatisfiedResearch): Promise<void> {
  // An answered survey (1) still opens after its class has ended; any other stops here with a
  // toast.
  if (finishStatus !== 1 && (classInfo?.status ?? 0) >= CLASS_ENDED) return toast(t('mrl.213528897130729472'))
  await openThing('assessment', id, { businessId, start, end })
}

export async function markPaper({ targetId, submitTime, type }: MarkPaper, item: number): Promise<boolean | void> {
  // A paper already marked leads nowhere, in line with its card, which has no arrow.
  if (submitTime) return
  const { status } = await askHere(() => messageMarkPaper(targetId))
  // Number() lets the test hold whether the status comes as 1 or as '1'.
  if (Number(status) === 1)
    return openPage({ name: 'exam-markpaper', params: { id: targetId, item, remark: Number(type === 2) } })
  // Nothing is left to mark, so the to-do is reported as well, and the answer to that goes back to
  // the caller.
  toast(t('mrl.1073005'))
  return messageAgencyMark(targetId)
}

export const goWorkDetails = ({ businessId, submitMemberId }: AuditWork) =>
  openPage({ path: `/workDetails/null/${businessId}`, query: { memberId: submitMemberId } })
export const goReportDeatils = ({ classInfo }: ClassReport) =>
  openPage({ name: 'profile-trainees-report-new', params: { classId: classInfo.id } })
export const goPositionAudit = ({ businessId: id }: PositionAudit) =>
  openPage({ name: 'position-audit', params: { id } })

export async function goApprovalDeatils({ processInstanceId: id, approvalType }: Approval): Promise<boolean | void> {
  if (await isApprovalOpen(id)) {
    return openPage({
      name: 'profile-myApproval-detail',
      params: { id },
      query: { type: 'unApproved', flag: 'message', approvalType },
    })
  }
  toast(t('mrl.messages.settled'))
  return true
}
