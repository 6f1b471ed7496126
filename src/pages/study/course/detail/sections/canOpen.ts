import { hasContainer } from '@/common/platform/container'
import type { CourseSection } from '@/contracts/course'
import { viewers } from '../../components/viewers'
import { isSheet } from '@/components/study/links/linkAddress'
import { hasPage } from './openPlace'

const OUTSIDE = 2

/** Whether this app has the viewer for such a section. Phones open links and e-books themselves. */
export function canOpen({ sectionType, isCloud, fileType }: Pick<CourseSection, 'sectionType' | 'isCloud' | 'fileType'>): boolean {
  switch (sectionType) {
    case 1: return hasPage('CoursePDF')
    case 2: return Boolean(viewers['c-image'])
    case 3: return hasPage('CourseUrl') || (!isSheet(fileType) && (hasContainer() || isCloud === OUTSIDE))
    case 5: case 'recording': return Boolean(viewers['c-audio'])
    case 7: return hasContainer() || hasPage('study-epub')
    case 8: return hasPage('workDetails')
    case 4: case 15: return hasPage('CourseUrl')
    default: return true
  }
}
