/*
 * Loads the first ten of the new ranking and unwraps the items, as hot-course does, but sends no
 * dataRange: that setting has no effect here.
 */
import { getRankNewList } from '~/packages/saas-components/api/saasRank.api'
import { ownerOf } from '~/packages/saas-components/base/courses/ownerOf'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ type, companyType }, { homeConfigId, organization: own }) => {
    // The module's company type decides whose courses are asked for.
    const organization = ownerOf({ companyType }, own)
    return (await getRankNewList({ type, organization, homeConfigId, page: 1, pageSize: 10 })).items
  },
  component: () => import('./NewCAndSRecommend.vue'),
  room: 240,
} satisfies SectionKind
