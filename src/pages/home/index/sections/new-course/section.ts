import { getRankNewList } from '~/packages/saas-components/api/saasRank.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type }, { homeConfigId, organization }) =>
    (await getRankNewList({ type, organization, homeConfigId, page: 1, pageSize: 10 })).items,
  component: () => import('./NewCAndSRecommend.vue'),
  room: 240,
} satisfies SectionKind
