/*
 * Asks by the home's id alone, so two such modules on one home request the same courses.
 */
import { getRecommendedCourses } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

export default {
  load: (_module, { homeConfigId }) => getRecommendedCourses({ homeConfigId }),
  component: () => import('./HomeGuessYouLike.vue'),
  room: 420,
} satisfies SectionKind
