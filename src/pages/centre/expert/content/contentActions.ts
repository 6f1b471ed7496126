import { APPROVED, DISCUSSION } from '~/packages/center-components/blocks/AppExpertListItem/contentRow'
import type { ExpertContentRecord } from '../expert.api'

/** The lists that a record can stand in: the expert's own posts and answers, and questions that wait for one. */
export type ContentList = 'content' | 'discuss' | 'wait'
export type ContentAction = 'edit' | 'close' | 'activate' | 'report' | 'delete'

const CLOSED = 1

/** What the member may do with a record, in the order of the sheet. Others' words are changed by nobody but them. */
export function contentActions(
  { isCreator, isManager, status, auditStatus, subjectType, expertManage }: Partial<ExpertContentRecord>,
  list: ContentList,
): ContentAction[] {
  const isOwn = Boolean(isCreator)
  const isTheirs = isOwn || Boolean(isManager)
  /** Whether the member may open and close it. */
  const isKept = subjectType !== DISCUSSION && isTheirs && list !== 'wait' && !expertManage
  const isOffered: Record<ContentAction, boolean> = {
    edit: isOwn,
    close: isKept && auditStatus === APPROVED && status !== CLOSED,
    activate: isKept && status === CLOSED,
    report: !isOwn,
    delete: isTheirs,
  }
  return (Object.keys(isOffered) as ContentAction[]).filter((action) => isOffered[action])
}

/** As the service numbers what is reported. */
export const REPORTED: Record<ContentList, number> = { content: 1, discuss: 2, wait: 4 }
