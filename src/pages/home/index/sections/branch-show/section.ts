/*
 * Asks by the home's id, not the module's, and leaves the optional size out.
 */
import { getBranchShow } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (_module, { homeConfigId }) => getBranchShow({ orgHomeConfigId: homeConfigId, clientType: 2 }),
  component: () => import('./BranchShow.vue'),
  room: 170,
} satisfies SectionKind
