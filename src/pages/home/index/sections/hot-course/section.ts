import { getRankHotList } from '~/packages/saas-components/api/saasRank.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type, dataRange }, { homeConfigId, organization }) =>
    (await getRankHotList({ type, dataRange, organization, homeConfigId, page: 1, pageSize: 10 })).items,
  component: () => import('./HotCAndSRecommend.vue'),
  room: 420,
} satisfies SectionKind
