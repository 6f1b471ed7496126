/*
 * Loads content by the module's id with a size of 10, through the custom block's own loader.
 */
import { loadCustomContent } from '~/packages/saas-components/blocks/AppCustom/loadCustomContent'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: ({ id }) => loadCustomContent({ moduleHomeConfigId: id, size: 10 }),
  component: () => import('./HomeCustom.vue'),
  room: 420,
} satisfies SectionKind
