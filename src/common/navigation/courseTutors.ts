import type { CoursePageExposed } from '@/contracts/course'

/**
 * The course pages that are open, for the assistant's button; only the one in front names its tutor. The router's own
 * record of a page is gone once the member has come back to it.
 */
export const courseTutors = new Set<CoursePageExposed['goToAigcPage']>()
