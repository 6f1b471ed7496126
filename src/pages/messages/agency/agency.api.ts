import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { Paging } from '../messages.api'

interface Person {
  fullName: string
  organization?: { name: string }
}
interface Row {
  id: string
  createTime: number
}
/** Who handed something in, in one of two forms. */
interface Submitted {
  member?: Person
  submitName?: string
  orgName?: string
}

/** The next state is that of a class that was put away since. */
export const CLASS_ENDED = 7
export interface SatisfiedResearch {
  id: string
  /** 0 open, 1 done, else closed. */
  finishStatus: number
  classActivity: {
    createTime: number
    businessName: string
    startTime?: number
    endTime?: number
    finishStatus?: number
    /** The survey, and whose it is. */
    businessId: string
    ownerId: string
    classInfo: { className: string; /** `CLASS_ENDED`, or under way. */ status?: number }
  }
}
export interface MarkPaper extends Row {
  /** The attempt to mark. */
  targetId: string
  /** 2: marked again. */
  type?: number
  /** The marks were handed in. */
  submitTime?: number
  examRecord: {
    submitTime?: number
    /** Hundredths of a point. */
    score?: number | null
    exam: { name: string; sourceType?: number; anonymityMark?: boolean }
    /** None once the account was deleted. */
    member?: Person
  }
}
export interface AuditWork extends Row, Submitted {
  /** The homework, and whose answer it is. */
  businessId: string
  submitMemberId?: string
  studyTask?: { businessType: number; name: string }
  taskName?: string
  /** 1 and 2 passed, 3 waits, 4 failed; without it `approvalStutas` tells. */
  finishStatus?: number
  /** Null waits, 0 passed, 1 refused. */
  approvalStutas?: number | null
  auditTime?: number
  commitTime?: number
  /** Tenths of a point. */
  score?: number
}
export interface ClassReport extends Row {
  classInfo: { id: string; className: string }
  /** 0 open, 1 handed in, else over. */
  status: number
  reportNum: number
  reportNumFinish: number
  endTime?: number
}
export interface Approval extends Row {
  /** 1 course, 2 live class, 3 live room. */
  approvalType: number
  approvalContent: string
  originator: string
  organizationName: string
  startTime: number
  processInstanceId: string
}
export interface PositionAudit extends Row, Submitted {
  businessId: string
  /** 3 waits, 5 passed; without it `approvalStutas` tells. */
  status?: number
  approvalStutas?: number | null
  position?: { name: string }
}

const group =
  <T>(name: string) =>
  (params: Paging): Promise<ListPage<T>> =>
    http.get(servicePath(`human/todo-task/group/${name}`), { params })
export const getMessageSatisfiedResearchs = group<SatisfiedResearch>('satisfied-research')
export const getMessageMarkPapers = group<MarkPaper>('mark-paper')
export const getMessageAuditWorks = group<AuditWork>('audit-work')
export const getMessageReport = group<ClassReport>('class-report')
export const getMessageApproval = group<Approval>('approval')
export const getMessagePosition = group<PositionAudit>('position')

/** 1: the paper can be marked now. */
export const messageMarkPaper = (examRecordId: string): Promise<{ status?: number | string }> =>
  http.get(servicePath('exam/mark/is-open'), { params: { examRecordId } })
/** Settles a to-do whose paper can't be marked any more; true: it left the list. */
export const messageAgencyMark = (id: string): Promise<boolean> =>
  http.put(servicePath('human/todo-task/settle'), undefined, { params: { id } })
