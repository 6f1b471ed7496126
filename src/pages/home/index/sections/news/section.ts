/*
 * Loads news by module and home with a size of 6; the kind of home goes as a separate argument.
 */
import { homeNews } from '~/packages/saas-components/api/news.api'
import type { SectionKind } from '../../sectionKinds'

const ORGANISATION_HOME = 2

export default {
  load: ({ id }, { homeConfigId }) => homeNews({ moduleHomeConfigId: id, homeConfigId, size: 6 }, ORGANISATION_HOME),
  component: () => import('./HomeNewTemplate.vue'),
  room: 320,
} satisfies SectionKind
