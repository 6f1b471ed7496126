import type { CourseSection } from '@/contracts/course'

const KEY = 'offlineCourseInfo'

function parse(text: unknown): Record<string, string> {
  if (typeof text !== 'string') return {}
  try {
    return (JSON.parse(text) as Record<string, string> | null) ?? {}
  } catch (error) {
    console.warn(KEY, error)
    return {}
  }
}

/** What a downloaded section begins with when it is studied without a network. Each level is JSON text inside the level above. */
export function keepOfflineRecord(memberId: string, courseId: string, { resourceId, completedLocation, studyTotalTime = 0, lessonLocation }: CourseSection): void {
  const members = parse(localStorage.getItem(KEY))
  const courses = parse(members[memberId])
  const sections = parse(courses[courseId])
  sections[resourceId] = JSON.stringify({ completedLocation: completedLocation && completedLocation !== '[]' ? completedLocation : '[[0, 0]]', studyTime: studyTotalTime, lessonLocation })
  courses[courseId] = JSON.stringify(sections)
  members[memberId] = JSON.stringify(courses)
  localStorage.setItem(KEY, JSON.stringify(members))
}
