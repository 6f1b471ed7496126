import type { CourseSection } from '@/contracts/course'

const DOCUMENT = 1
/** Whoever stopped so near to the end has heard it. */
const NEAR_END = 3

/** The second at which a section goes on. What a document calls its place is a page. */
export function startOf({ sectionType, broastLocation, lessonLocation, totalTime = 0 }: CourseSection): number {
  const start = Number(broastLocation || (sectionType === DOCUMENT ? 0 : lessonLocation)) || 0
  return totalTime && start >= totalTime - NEAR_END ? 0 : start
}
