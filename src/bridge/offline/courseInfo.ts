import { keepStored, readStored, readText } from '@/common/stored'
import type { CompletedLocation } from '@/contracts/players'

/** What the course page notes of a section when it downloads it, and where the member stopped without a network. */
export interface SectionInfo {
  completedLocation?: CompletedLocation
  studyTime?: number
  lessonLocation?: string | number
}
export interface SectionPlace {
  memberId: string
  courseId: string
  resourceId: string
}

const KEY = 'offlineCourseInfo'

type Level = Record<string, unknown>

/** Each level is JSON text inside the level above. */
function levels({ memberId, courseId, resourceId }: SectionPlace) {
  const members = readStored<Level>(KEY, {})
  const courses = readText<Level>(members[memberId], {})
  const sections = readText<Level>(courses[courseId], {})
  return { members, courses, sections, section: readText<SectionInfo>(sections[resourceId], {}) }
}

export const readSectionInfo = (place: SectionPlace): SectionInfo => levels(place).section

export function keepSectionInfo(place: SectionPlace, info: SectionInfo): void {
  const { members, courses, sections, section } = levels(place)
  sections[place.resourceId] = JSON.stringify({ ...section, ...info })
  courses[place.courseId] = JSON.stringify(sections)
  members[place.memberId] = JSON.stringify(courses)
  keepStored(KEY, members)
}
