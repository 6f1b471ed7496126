/*
 * Lets the module's regionCode choose the ranking to load; a code without a loader gives an empty
 * list, which hides the section. A missing dataRange counts as 0.
 */
import { loadRanking } from '~/packages/saas-components/base/ranks/loadRanking'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: ({ regionCode, dataRange }, { homeConfigId, organization }) =>
    loadRanking[regionCode as keyof typeof loadRanking]?.(dataRange ?? 0, {
      page: 1,
      pageSize: 10,
      homeConfigId,
      companyId: organization,
    }) ?? Promise.resolve([]),
  component: () => import('./HomeNewHotTemplate.vue'),
  room: 260,
} satisfies SectionKind
