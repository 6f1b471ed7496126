/*
 * Turns the to-do records of six groups into one shape, so that a single kind of row can show them
 * all. Each function takes a record as the service sends it and derives state, lines, action and
 * arrow from its status numbers. Nothing is kept between calls. The one for surveys also weighs
 * the closing time against the clock, so the same record may give another card later.
 */
import { now } from '@/common/clock'
import { shortTime } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import {
  APPROVAL,
  AUDIT,
  type DutyState,
  OVER,
  PAPER,
  PASSED,
  REFUSED,
  REPORT,
  SURVEY,
} from '@/components/tasks/dutyStates'
import {
  type Approval,
  type AuditWork,
  CLASS_ENDED,
  type ClassReport,
  type MarkPaper,
  type PositionAudit,
  type SatisfiedResearch,
} from './agency.api'

/** How a to-do reads, whatever group it is of. */
export interface Card {
  createTime?: number
  title: string
  state: DutyState
  /**
   * The label is a key for t(), not yet translated, unlike title and action. A value may be
   * undefined, since chains such as member?.organization?.name end here unguarded.
   */
  lines: (readonly [label: string, value: string | number | undefined])[]
  /** What a tap does, or what came of it. */
  action?: string
  hasArrow?: boolean
}

/**
 * The label is translated here, but the value goes in as it is and must be ready to show.
 */
const colon = (label: string, value: string) => t('mrl.messages.labelled', [t(label), value])
/**
 * part says how many stored units make one point: 8550 by 100 shows 85.5, and 85 by 10 shows 8.5.
 */
const points = (score: number, part: number) => `${score / part} ${t('mrl.105068').trim()}`

/** The service calls a survey open that the member hasn't answered, however long ago it closed. */
const isOver = ({ finishStatus, classActivity: { classInfo, endTime } }: SatisfiedResearch): boolean =>
  finishStatus === 0 && ((classInfo?.status ?? 0) >= CLASS_ENDED || Boolean(endTime && endTime < now()))

export function satisfiedResearch(research: SatisfiedResearch): Card {
  const { createTime, classInfo, businessName, endTime } = research.classActivity
  // An unanswered survey that is over loses its 0 here, and this one step gives OVER, no action
  // and no arrow below. An answered one keeps its 1 and its action, even after closing.
  const finishStatus = isOver(research) ? undefined : research.finishStatus
  return {
    createTime,
    title: colon('mrl.101823', classInfo?.className),
    state: finishStatus === 0 ? SURVEY.waits : finishStatus === 1 ? SURVEY.done : OVER,
    lines: [
      ['', businessName],
      ['mrl.105187', shortTime(endTime)],
    ],
    action: finishStatus === 0 ? t('mrl.101922') : finishStatus === 1 ? t('mrl.105050') : undefined,
    hasArrow: finishStatus === 0,
  }
}

/**
 * Read by exam.sourceType as an index, so the order is the mapping. A missing type reads place 0.
 */
const SOURCES = [
  '',
  'mrl.213528915052990464',
  'mrl.213528927786897408',
  'mrl.213528943536508928',
  'mrl.213528956207501312',
  'mrl.213528971931947008',
  'mrl.213528884220661760',
]
export function markPaper({
  createTime,
  submitTime,
  type,
  examRecord: { exam, member, score, submitTime: handedIn },
}: MarkPaper): Card {
  // Type 2 shows a score even before the paper is marked. Null then reads '-', while a score of 0
  // is shown as 0.
  const hasScore = Boolean(submitTime) || type === 2
  return {
    createTime,
    title: t(SOURCES[exam.sourceType ?? 0] ?? ''),
    state: submitTime ? PAPER.done : PAPER.waits,
    lines: [
      ['mrl.101837', exam.name],
      ['mrl.101919', exam.anonymityMark ? '' : member?.fullName],
      ['mrl.101821', member?.organization?.name],
      submitTime ? ['mrl.101918', shortTime(submitTime)] : ['mrl.105234', shortTime(handedIn)],
    ],
    action: hasScore ? colon('mrl.105077', score == null ? '-' : points(score, 100)) : t('mrl.101828'),
    hasArrow: !submitTime,
  }
}

/** The platform's own audit, else that of a workflow. */
function auditState(
  status: number | undefined,
  passed: number[],
  approvalStutas: number | null | undefined,
): DutyState {
  // A status of 0 or undefined leaves the decision to approvalStutas, where null waits, 0 passes
  // and any other number refuses. Otherwise 3 waits and only the numbers in passed pass: with [1,
  // 2], a 4 becomes REFUSED.
  if (status ? status === 3 : approvalStutas == null) return AUDIT.waits
  return (status ? passed.includes(status) : approvalStutas === 0) ? PASSED : REFUSED
}
/**
 * Work without a businessType is looked up as 3, which has no entry here, so it gets the general
 * title like any other unlisted number.
 */
const KINDS: Partial<Record<number, string>> = { 1: 'mrl.105055', 2: 'mrl.105075', 5: 'mrl.105076' }

/**
 * taskName and submitName fill in where the task's or member's own name is absent. For the
 * organisation the member as a whole decides: one without an organisation leaves the line
 * undefined and does not fall back to orgName.
 */
export function auditWork({
  createTime,
  studyTask,
  taskName,
  finishStatus,
  approvalStutas,
  member,
  submitName,
  orgName,
  commitTime,
  auditTime,
  score,
}: AuditWork): Card {
  const isWaiting = finishStatus === 3
  return {
    createTime,
    title: t(KINDS[studyTask?.businessType ?? 3] ?? 'mrl.202417'),
    state: auditState(finishStatus, [1, 2], approvalStutas),
    lines: [
      ['mrl.101917', studyTask?.name ?? taskName],
      ['mrl.101820', member?.fullName ?? submitName],
      ['mrl.105069', member ? member.organization?.name : orgName],
      isWaiting ? ['mrl.105234', shortTime(commitTime)] : ['mrl.101918', shortTime(auditTime)],
    ],
    action: isWaiting ? t('mrl.101832') : score ? colon('mrl.105077', points(score, 10)) : t('mrl.105048'),
    hasArrow: isWaiting,
  }
}

/**
 * Only 0 and 1 offer an action; any other status reads as OVER, yet keeps its arrow.
 */
export const classReport = ({
  createTime,
  classInfo,
  status,
  reportNum,
  reportNumFinish,
  endTime,
}: ClassReport): Card => ({
  createTime,
  title: classInfo?.className ?? '',
  state: status === 0 ? REPORT.waits : status === 1 ? REPORT.done : OVER,
  lines: [
    ['mrl.101824', reportNum],
    ['mrl.101817', reportNumFinish],
    ['mrl.105187', shortTime(endTime)],
  ],
  action: status === 0 || status === 1 ? t('mrl.101829') : undefined,
  hasArrow: true,
})

/**
 * Read by approvalType. 2 and 3, which details/goWhere.ts gives to gensee and live, share one
 * label.
 */
const APPROVALS = ['', 'mrl.105055', 'mrl.105059', 'mrl.105059']
/**
 * Takes each record as still waiting; whether it is gets asked only on the tap, in
 * goApprovalDeatils.
 */
export const approval = ({
  createTime,
  approvalType,
  approvalContent,
  originator,
  organizationName,
  startTime,
}: Approval): Card => ({
  createTime,
  title: `${t('mrl.101823')}${t('mrl.marked', [t(APPROVALS[approvalType] ?? '')])}`,
  state: APPROVAL.waits,
  lines: [
    ['mrl.213528866344538112', approvalContent],
    ['mrl.101820', originator],
    ['mrl.105069', organizationName],
    ['mrl.105234', shortTime(startTime)],
  ],
  action: t('mrl.105050'),
})

/**
 * Here 5 alone passes; 3 waits, and other numbers but 0 refuse.
 */
export const positionAudit = ({
  createTime,
  status,
  approvalStutas,
  position,
  member,
  submitName,
  orgName,
}: PositionAudit): Card => ({
  createTime,
  title: t('mrl.213528884220661760'),
  state: auditState(status, [5], approvalStutas),
  lines: [
    ['mrl.105173', position?.name],
    ['mrl.101820', member?.fullName ?? submitName],
    ['mrl.105069', member ? member.organization?.name : orgName],
  ],
  action: t('mrl.101832'),
  hasArrow: true,
})
