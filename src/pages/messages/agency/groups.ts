import { dateMinute } from '@/common/format/dates'
import { t } from '@/common/i18n/i18n'
import type { Approval, AuditWork, ClassReport, MarkPaper, PositionAudit, SatisfiedResearch } from './agency.api'

/** How a to-do reads, whatever group it is of. */
export interface Card {
  createTime?: number
  title: string
  tag: readonly [text: string, look: '' | 'theme' | 'success' | 'warn' | 'danger']
  lines: (readonly [label: string, value: string | number | undefined])[]
  /** What a tap does, or what came of it. */
  action?: string
  hasArrow?: boolean
}

const OVER = ['mrl.105146', ''] as const
const colon = (label: string, value: string) => t('mrl.messages.labelled', [t(label), value])
const points = (score: number, part: number) => `${score / part} ${t('mrl.105068').trim()}`

export function satisfiedResearch({
  finishStatus,
  classActivity: { createTime, classInfo, businessName, endTime },
}: SatisfiedResearch): Card {
  return {
    createTime,
    title: colon('mrl.101823', classInfo?.className),
    tag: finishStatus === 0 ? ['mrl.101923', 'danger'] : finishStatus === 1 ? ['mrl.101924', 'success'] : OVER,
    lines: [
      ['', businessName],
      ['mrl.105187', dateMinute(endTime)],
    ],
    action: finishStatus === 0 ? t('mrl.101922') : finishStatus === 1 ? t('mrl.105050') : undefined,
    hasArrow: finishStatus === 0,
  }
}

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
  const hasScore = Boolean(submitTime) || type === 2
  return {
    createTime,
    title: t(SOURCES[exam.sourceType ?? 0] ?? ''),
    tag: submitTime ? ['mrl.101920', 'success'] : ['mrl.1067704', 'warn'],
    lines: [
      ['mrl.101837', exam.name],
      ['mrl.101919', exam.anonymityMark ? '' : member.fullName],
      ['mrl.101821', member.organization?.name],
      submitTime ? ['mrl.101918', dateMinute(submitTime)] : ['mrl.105234', dateMinute(handedIn)],
    ],
    action: hasScore ? colon('mrl.105077', score == null ? '-' : points(score, 100)) : t('mrl.101828'),
    hasArrow: !submitTime,
  }
}

/** The platform's own audit, else that of a workflow. */
function auditTag(
  status: number | undefined,
  passed: number[],
  approvalStutas: number | null | undefined,
): Card['tag'] {
  if (status ? status === 3 : approvalStutas == null) return ['mrl.105078', 'warn']
  return (status ? passed.includes(status) : approvalStutas === 0)
    ? ['mrl.classroom.435478', 'success']
    : ['mrl.202405', 'danger']
}
const KINDS: Partial<Record<number, string>> = { 1: 'mrl.105055', 2: 'mrl.105075', 5: 'mrl.105076' }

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
    title: t(KINDS[studyTask?.businessType ?? 3] ?? 'mrl.messages.homework'),
    tag: auditTag(finishStatus, [1, 2], approvalStutas),
    lines: [
      ['mrl.101917', studyTask?.name ?? taskName],
      ['mrl.101820', member?.fullName ?? submitName],
      ['mrl.105069', member ? member.organization?.name : orgName],
      isWaiting ? ['mrl.105234', dateMinute(commitTime)] : ['mrl.101918', dateMinute(auditTime)],
    ],
    action: isWaiting ? t('mrl.101832') : score ? colon('mrl.105077', points(score, 10)) : t('mrl.105048'),
    hasArrow: isWaiting,
  }
}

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
  tag: status === 0 ? ['mrl.101818', 'danger'] : status === 1 ? ['mrl.101916', 'success'] : OVER,
  lines: [
    ['mrl.101824', reportNum],
    ['mrl.101817', reportNumFinish],
    ['mrl.105187', dateMinute(endTime)],
  ],
  action: status === 0 || status === 1 ? t('mrl.101829') : undefined,
  hasArrow: true,
})

const APPROVALS = ['', 'mrl.105055', 'mrl.105059', 'mrl.105059']
export const approval = ({
  createTime,
  approvalType,
  approvalContent,
  originator,
  organizationName,
  startTime,
}: Approval): Card => ({
  createTime,
  title: `${t('mrl.101823')}【${t(APPROVALS[approvalType] ?? '')}】`,
  tag: ['mrl.105220', 'theme'],
  lines: [
    ['mrl.213528866344538112', approvalContent],
    ['mrl.101820', originator],
    ['mrl.105069', organizationName],
    ['mrl.105234', dateMinute(startTime)],
  ],
  action: t('mrl.105050'),
})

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
  tag: auditTag(status, [5], approvalStutas),
  lines: [
    ['mrl.105173', position.name],
    ['mrl.101820', member?.fullName ?? submitName],
    ['mrl.105069', member ? member.organization?.name : orgName],
  ],
  action: t('mrl.101832'),
  hasArrow: true,
})
