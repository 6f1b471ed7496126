import type { HomeNavEntry } from '../../home.types'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: async ({ regionCode }) => JSON.parse(regionCode || '[]') as HomeNavEntry[],
  component: () => import('./HomeNavigation.vue'),
  room: 96,
} satisfies SectionKind
