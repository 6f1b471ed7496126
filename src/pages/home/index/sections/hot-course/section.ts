import { getHotCourses } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type, dataRange }, { homeConfigId, organization }) => (await getHotCourses({ type, dataRange, organization, homeConfigId, page: 1, pageSize: 10 })).items,
  component: () => import('./HotCAndSRecommend.vue'),
  room: 420,
} satisfies SectionKind
