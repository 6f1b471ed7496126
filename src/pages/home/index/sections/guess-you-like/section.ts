import { getRecommendedCourses } from '../../homeSections.api'
import type { SectionKind } from '../../sectionKinds'

const [COURSE, SUBJECT] = [0, 2]

export default {
  // What isn't marked as a subject is a course.
  load: async (_module, { homeConfigId }) =>
    (await getRecommendedCourses({ homeConfigId }))?.map((item) => ({
      ...item,
      businessType: item.businessType === SUBJECT ? SUBJECT : COURSE,
    })),
  component: () => import('./HomeGuessYouLike.vue'),
  room: 420,
} satisfies SectionKind
