import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { root } from '@/common/root'
import { COURSE, EXAM, HOMEWORK, SUBJECT, type PositionThing } from './order'

/** Study counts for the position that the member came with. */
const OF_POSITION = 3

/** `positionId`: the member learns for it; without one they only look. `memberId`: whose homework it is. */
export async function openPositionThing(
  { businessId: id, businessType, require: isRequired = 0 }: PositionThing,
  positionId?: string,
  memberId = root.global.currentUser?.id ?? '',
): Promise<void> {
  const source = positionId ? { type: OF_POSITION, isRequired, sourceId: positionId } : {}
  if (businessType === COURSE) await openThing('course', id, { entrance: 10, ...source })
  if (businessType === SUBJECT) await openPage({ name: 'subject-detail-index', params: { id }, query: source })
  if (businessType === HOMEWORK) await openPage({ path: `/workDetails/null/${id}`, query: { memberId } })
  if (businessType === EXAM) await openThing('exam', id, { type: 'course/subject' })
}
