import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { usePageRoute } from '@/common/navigation/pageParams'
import { basePointNetRequest } from '@/common/reports/reports'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { HomeCourseSubjectItem } from './course.types'
import { ownerOf, rootOrganization } from './ownerOf'

/** The settings of the section or block that are told to the full list. */
interface CourseList {
  title?: string
  type?: string | number
  dataRange?: string | number
  companyType?: string | number
  /** The organisation whose courses stand there, where `companyType` doesn't say it. */
  ownerId?: string
}

interface CourseSection {
  routerGo: (item: HomeCourseSubjectItem) => Promise<void>
  more: () => Promise<void>
}

/** What a tap on a course or subject opens, and where the full list is. `orderBy` 1: most visited, 2: newest. */
export function useCourseSection(module: () => CourseList, orderBy: 1 | 2): CourseSection {
  const route = usePageRoute()
  const isBusinessHome = () => route.value.name === 'business-home'
  const homeConfigId = () => (isBusinessHome() && useSysStore().branchMark ? String(route.value.query.id ?? '') : '')

  /** A second tap on what is about to open is none. */
  let opening = ''
  async function routerGo(item: HomeCourseSubjectItem) {
    if (opening === item.id || browseDetailApp(item.businessType === 0 ? 1 : 2)) return
    opening = item.id
    basePointNetRequest({ action_type: 'view', business_type: 'subject', itemid: item.id })
    try {
      if (item.businessType === 0) {
        item.visits = (item.visits ?? 0) + 1
        await openThing('course', item.id, { entrance: 2, homeConfigId: homeConfigId() })
      } else if (item.businessType === 2 && item.subjectType === 3)
        await openThing('activity', item.id, { url: item.url, name: item.name })
      else if (item.businessType === 2) await openThing('subject', item.id, { homeConfigId: homeConfigId() })
    } finally {
      opening = ''
    }
  }

  /** Whose list it is depends on the kind of home. */
  function organization() {
    const own = useHomeStore().homeSelectCompony
    if (!isBusinessHome()) return ownerOf(module(), own)
    return Number(module().companyType) === 2 ? own : rootOrganization()
  }
  function more() {
    const { title = '', type = '', dataRange, ownerId } = module()
    return openPage({
      name: 'newAndHotList',
      query: {
        title,
        type: String(type),
        organization: ownerId || organization(),
        orderBy: orderBy,
        dataRange: Number(dataRange) || 0,
      },
    })
  }
  return { routerGo, more }
}
