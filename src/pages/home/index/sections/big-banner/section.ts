/*
 * Loads the banners of this one module by its id; an empty list hides the section.
 */
import { getBanners } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (module) => getBanners(module.id),
  component: () => import('./SwiperBigBanner.vue'),
  room: 160,
} satisfies SectionKind
