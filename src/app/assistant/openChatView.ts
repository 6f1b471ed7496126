import type { Actions } from '@/common/dispatch'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { getAiMarker } from './aiMarks'

/** Pages whose object may have a tutor of its own, by the kind of chat that it is: a class, an exam. */
const TUTORED: Record<string, 3 | 4 | undefined> = { classDetails: 3, 'activity-basic-exam': 4, 'activity-exam': 4 }

/** From a course the course's tutor; from a class or an exam theirs, where there is one; else the general assistant. */
export const openChatView: Actions['openChatView'] = async (course) => {
  if (course) return openPage({ ...course, query: { ...course.query } })
  const { name, params } = currentPage()
  const kind = TUTORED[String(name)]
  const businessId = String(params.id ?? '')
  const hasTutor = kind && (await getAiMarker(kind, businessId).catch(() => false))
  await openPage({ name: 'aigc', query: hasTutor ? { view: kind, businessId } : {} })
}
