/*
 * Loads the first four questions for this module; company type and sorting rule together set type,
 * so "3" with rule "2" asks with 4.
 */
import { getFindQuestionList } from '~/packages/saas-components/api/knowledgeOperationHome.api'
import type { SectionKind } from '../../sectionKinds'
import { sortKind } from '../../sortKind'

export default {
  load: (module, { homeConfigId }) =>
    getFindQuestionList({ moduleHomeConfigId: module.id, homeConfigId, type: sortKind(module), page: 1, pageSize: 4 }),
  component: () => import('./knowledgeContent.vue'),
  room: 380,
} satisfies SectionKind
