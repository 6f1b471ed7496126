/*
 * Opens courses and subjects, and the lists they come from, for the sections of a home. A tap goes
 * through `useSubmit`, then the guest check, then the view report, and ends in `openThing`, whose
 * kind follows from `businessType` and `subjectType`. The home's id is read at the tap, not at
 * setup, so it fits the route of that moment.
 */
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { usePageRoute } from '@/common/navigation/pageParams'
import { basePointNetRequest } from '@/common/reports/reports'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { HomeCourseSubjectItem } from './course.types'

/** The full list of the most visited (`orderBy` 1) or the newest (2) courses that a section or block shows the first of. */
export const openCourseList = (
  { title = '', type = '', dataRange }: { title?: string; type?: string | number; dataRange?: string | number },
  organization: string,
  orderBy: 1 | 2,
): Promise<void> =>
  openPage({
    name: 'newAndHotList',
    query: { title, type: String(type), organization, orderBy, dataRange: Number(dataRange) || 0 },
  })

const SUBJECT = 2
const OUTSIDE = 3
/** What a tap on a course or subject opens. */
export function useCourseSection(): { routerGo: (item: HomeCourseSubjectItem) => Promise<void> } {
  const route = usePageRoute()
  // Empty unless the route is `business-home` and `branchMark` is set, so that elsewhere no home's
  // id goes along.
  const homeConfigId = () =>
    route.value.name === 'business-home' && useSysStore().branchMark ? String(route.value.query.id ?? '') : ''

  const { submit: routerGo } = useSubmit(async (item: HomeCourseSubjectItem) => {
    // An item without `businessType` isn't equal to 2 and therefore opens as a course.
    const isSubject = item.businessType === SUBJECT
    // Stands before the report and the count, so a tap that ends here adds no view.
    if (browseDetailApp(isSubject ? 2 : 1)) return
    basePointNetRequest({ action_type: 'view', business_type: 'subject', itemid: item.id })
    if (!isSubject) {
      // Changes the caller's own item, so its list can show the new count without loading again;
      // an unknown count becomes 1.
      item.visits = (item.visits ?? 0) + 1
      await openThing('course', item.id, { entrance: 2, homeConfigId: homeConfigId() })
    } else if (item.subjectType === OUTSIDE) await openThing('activity', item.id, { url: item.url, name: item.name })
    else await openThing('subject', item.id, { homeConfigId: homeConfigId() })
  })
  return { routerGo }
}
