/*
 * Loads a first page of ten, against four in the other knowledge sections, with type taken from
 * the module's settings by sortKind.
 */
import { homeEnjoyNumPage } from '~/packages/saas-components/api/knowledgeOperationHome.api'
import type { SectionKind } from '../../sectionKinds'
import { sortKind } from '../../sortKind'

export default {
  load: (module, { homeConfigId }) =>
    homeEnjoyNumPage({ moduleHomeConfigId: module.id, homeConfigId, type: sortKind(module), page: 1, pageSize: 10 }),
  component: () => import('./knowledgeEnjoy.vue'),
  room: 200,
} satisfies SectionKind
