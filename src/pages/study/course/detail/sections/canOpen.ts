import type { CourseSection } from '@/contracts/course'
import { useAppRouter } from '@/common/navigation/navigation'

const HOMEWORK = 8

/** Whether this app has a page for such a section; the course page comes after all routes are known. */
export const canOpen = ({ sectionType }: Pick<CourseSection, 'sectionType'>): boolean => sectionType !== HOMEWORK || useAppRouter().hasRoute('workDetails')
