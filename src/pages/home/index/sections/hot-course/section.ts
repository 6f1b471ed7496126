/*
 * Loads the first ten of the hot ranking and passes on only the items, so that an empty page
 * counts as an empty section.
 */
import { getRankHotList } from '~/packages/saas-components/api/saasRank.api'
import { ownerOf } from '~/packages/saas-components/base/courses/ownerOf'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type, dataRange, companyType }, { homeConfigId, organization: own }) => {
    // Company type 1 asks for the whole company's courses, 3 for those of the home's own
    // organisation.
    const organization = ownerOf({ companyType }, own)
    return (await getRankHotList({ type, dataRange, organization, homeConfigId, page: 1, pageSize: 10 })).items
  },
  component: () => import('./HotCAndSRecommend.vue'),
  room: 420,
} satisfies SectionKind
