import { type Mark, TONES } from '@/common/format/marks'
import { numberWithUnit } from '@/common/format/numbers'
import { t } from '@/common/i18n/i18n'
import type { ExpertContent } from '../../api/expert.types'
import type { ExpertBlockSettings } from '../../base/expertBlock'

export interface ContentSettings extends ExpertBlockSettings {
  /** What can be done with a row. */
  edit?: boolean
  delete?: boolean
  activation?: boolean
  /** What it shows. */
  type?: boolean
  topic?: boolean
  rewardCount?: boolean
  praiseNum?: boolean
  discussNum?: boolean
  status?: boolean
}

/** With what its list knows of the company's rules. */
export interface ContentRow extends ExpertContent {
  index?: number
  isReward?: boolean
  isShare?: boolean
  isForbidden?: boolean
  isShowHistory?: boolean
}

export const APPROVED = 1
/** What became of what was written. */
export const auditMarks: Readonly<Record<number, Mark | undefined>> = {
  0: { text: 'mrl.common.property.state.11', tone: TONES.waiting },
  [APPROVED]: { text: 'mrl.common.property.operation.68', tone: TONES.passed },
  2: { text: 'mrl.course.examine.and.approve.04', tone: TONES.refused },
}
export const DISCUSSION = 2
const [ANSWER, QUESTION] = [1, 4]
const LIKED: Readonly<Record<number, number | undefined>> = { 2: 3, 3: 5 }
/** What is liked, as the community numbers it. */
export const likedKind = ({ subjectType, type = 1 }: Pick<ExpertContent, 'subjectType' | 'type'>): number =>
  subjectType === DISCUSSION ? ANSWER : (LIKED[type] ?? QUESTION)
/** "点赞（3）" */
export const withCount = (name: string, count?: number): string =>
  t(name) + t('mrl.inBrackets', [numberWithUnit(count)])
const CLOSED = 1
export type RowAction = 'edit' | 'delete' | 'share' | 'activate' | 'close'
/** What a member who may not write in the community can't do either. */
export const FOR_WRITERS: readonly string[] = ['edit', 'activate'] satisfies RowAction[]

/** What the member may do with a row, in the order of the buttons. */
export function actionsOf(row: ContentRow, settings: ContentSettings): RowAction[] {
  const isApproved = row.auditStatus === APPROVED
  const isOwn = !isApproved || Boolean(row.isManager) || Boolean(row.createMember)
  const isOffered: Record<RowAction, unknown> = {
    edit: settings.edit && isOwn,
    delete: settings.delete && isOwn,
    share: row.isShare && isApproved,
    activate: settings.activation && row.status === CLOSED,
    close:
      settings.activation && isApproved && row.status !== CLOSED && row.subjectType !== DISCUSSION && row.isManager,
  }
  return (Object.keys(isOffered) as RowAction[]).filter((action) => isOffered[action])
}
