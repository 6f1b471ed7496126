import type { CompletedLocation } from '@/contracts/players'

/** What the course page notes of a section when it downloads it, and where the member stopped without a network. */
export interface SectionInfo {
  completedLocation?: CompletedLocation
  studyTime?: number
  lessonLocation?: string | number
}
export interface SectionPlace { memberId: string; courseId: string; resourceId: string }

const KEY = 'offlineCourseInfo'

/** Each level is JSON text inside the level above. */
function parse(text: unknown): Record<string, unknown> {
  if (typeof text !== 'string') return {}
  try {
    return (JSON.parse(text) as Record<string, unknown> | null) ?? {}
  } catch (error) {
    console.warn(KEY, error)
    return {}
  }
}

function levels({ memberId, courseId, resourceId }: SectionPlace) {
  const members = parse(localStorage.getItem(KEY))
  const courses = parse(members[memberId])
  const sections = parse(courses[courseId])
  return { members, courses, sections, section: parse(sections[resourceId]) as SectionInfo }
}

export const readSectionInfo = (place: SectionPlace): SectionInfo => levels(place).section

export function keepSectionInfo(place: SectionPlace, info: SectionInfo): void {
  const { members, courses, sections, section } = levels(place)
  sections[place.resourceId] = JSON.stringify({ ...section, ...info })
  courses[place.courseId] = JSON.stringify(sections)
  members[place.memberId] = JSON.stringify(courses)
  localStorage.setItem(KEY, JSON.stringify(members))
}
