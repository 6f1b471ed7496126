/*
 * Makes the same request as big-banner; the component and the smaller room differ.
 */
import { getBanners } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (module) => getBanners(module.id),
  component: () => import('./SwiperSmallBanner.vue'),
  room: 80,
} satisfies SectionKind
