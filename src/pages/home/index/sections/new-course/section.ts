import { getNewCourses } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type }, { homeConfigId, organization }) => (await getNewCourses({ type, organization, homeConfigId, page: 1, pageSize: 10 })).items,
  component: () => import('./NewCAndSRecommend.vue'),
  room: 240,
} satisfies SectionKind
