import { randomId } from '@/common/randomId'
import { keepStored } from '@/common/stored'
import { useStudyStore } from '@/common/stores/study/study.store'

const FROM = 'COURSE_FROM_NAME'
/** Codes of the pages that lead to courses. */
const ENTRANCES: Readonly<Record<string, number>> = {
  centerStudy: 13,
  'profile-mytasks': 15,
  profileJob: 14,
  profile: 15,
  'course-list': 9,
  'message-details-id': 16,
}

/** Names this visit of the course for the study logs, and how the member came. A reload keeps the page that they came from. */
export function setProgressParams(from: string | undefined, entrance?: string | number): void {
  const study = useStudyStore()
  study.SET_COURSE_UUID(randomId())
  if (from) keepStored(FROM, from)
  const known = from ?? localStorage.getItem(FROM) ?? ''
  study.SET_COURSE_ENTRANCE(entrance ? Number(entrance) : ENTRANCES[known])
}

/** Tells that the member comes from the phone's small window. */
export const withAppFrom = (path: string): string =>
  path.includes('appFrom') ? path : `${path}${path.includes('?') ? '&' : '?'}appFrom=pip`
