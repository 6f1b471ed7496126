import { now } from '@/common/clock'
import type { Actions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { keepStored } from '@/common/stored'
import type { OpenBoundResearch } from '@/contracts/activity'
import { getAccess, type ResearchAccess } from './research.api'

/** Key of the text that says why it can't be answered now. */
export const whyClosed = ({ startTime, endTime }: Pick<ResearchAccess, 'startTime' | 'endTime'>): string =>
  startTime && startTime > now() ? 'mrl.104402' : endTime && endTime < now() ? 'mrl.239622746160631808' : ''

/** States of a class that has ended, or was put away since. */
const CLOSED = [7, 8]

/** The questionnaire that the server was just asked about. */
let asked = ''
/** True once: a page that is loaded again, or returned to, has to ask anew whether it was answered meanwhile. */
export function wasAsked(id: string): boolean {
  const is = asked === id
  asked = ''
  return is
}

/** Key of the section that led to the paper or answer, if one did. */
export const SECTION = '_dc_section_id'

/** Opens a questionnaire if it is its time; one that was answered shows the answer, also when all is over. */
async function open(
  name: string,
  id: string,
  {
    businessId = '0',
    sectionId,
    start,
    end,
    notAddHistoryRecord: replace,
    status,
    ...query
  }: Partial<Omit<OpenBoundResearch, 'id'>> & { homeConfigId?: string; isActivityResearch?: 'false' },
): Promise<void> {
  const { researchRecordId, lecturers = [], ...own } = await askHere(() => getAccess(id, businessId))
  // It counts for the section that led here, and for none that did so earlier.
  keepStored(SECTION, sectionId ?? '', sessionStorage)
  if (researchRecordId)
    return void (await openPage(
      { name: 'activity-research', params: { type: 'answer', id: researchRecordId, businessId, lecturers }, query },
      { replace },
    ))
  const reason = CLOSED.includes(status ?? 0)
    ? 'mrl.213528897130729472'
    : whyClosed({ startTime: start, endTime: end }) || whyClosed(own)
  if (reason) return toast(t(reason))
  asked = id
  await openPage(
    { name, params: { ...(name === 'activity-research' && { type: 'detail' }), id, businessId, lecturers }, query },
    { replace },
  )
}

export const research_activity_access: Actions['research_activity_access'] = ({
  researchQuestionaryId,
  branchId,
  homeConfigId = branchId,
}) => open('activity-research-main', researchQuestionaryId, { homeConfigId })

export const before_research: Actions['before_research'] = ({
  id,
  businessId,
  sectionId,
  start,
  end,
  notAddHistoryRecord,
  status,
}) =>
  open('activity-research', id, {
    businessId,
    sectionId,
    start,
    end,
    notAddHistoryRecord,
    status,
    isActivityResearch: 'false',
  })
