/*
 * Loads the first four entries by module and home, in the order that sortKind reads from the
 * settings; type is undefined where they name none.
 */
import { homeKnowledgeCircle } from '~/packages/saas-components/api/knowledgeOperationHome.api'
import type { SectionKind } from '../../sectionKinds'
import { sortKind } from '../../sortKind'

export default {
  load: (module, { homeConfigId }) =>
    homeKnowledgeCircle({ moduleHomeConfigId: module.id, homeConfigId, type: sortKind(module), page: 1, pageSize: 4 }),
  component: () => import('./knowledgeCircle.vue'),
  room: 380,
} satisfies SectionKind
