/*
 * Gives one paged list of lesson records, joined from all the company's classes, live classes and
 * lives, whoever asks. `businessType` tells them apart as 1, 2 and 4.
 */
import { page, type SiteAnswers } from '../types'

export default {
  'GET api/v1/bigdata/teacher/teaching/lesson-record/v2': ({ company, query }) =>
    page(
      (
        [
          [1, company.classes],
          [2, company.liveClasses],
          [4, company.lives],
        ] as const
      ).flatMap(([businessType, things]) =>
        Object.values(things).map(({ id, name, createTime }) => ({
          businessId: id,
          businessType,
          businessName: name,
          createTime,
        })),
      ),
      query,
    ),
} satisfies SiteAnswers
