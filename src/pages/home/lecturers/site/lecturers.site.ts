/*
 * Builds the answers to three lecturer requests from the members, courses and classes of a sample
 * company. The billboard is cut to the size asked for, while the other two lists are handed to
 * page with the query. Neither of those two handlers looks at the lecturer itself.
 */
import { visitsOf } from '../../site/visits'
import { fromNow, makeId, open, page, say, type Company, type SiteAnswers } from '~/local/site/types'

/**
 * In milliseconds. Class n gets an offset of n * 3 + 1 days, so the first three are 1, 4 and 7
 * days away.
 */
const DAY = 86_400_000
const LEVELS: [zh: string, en: string][] = [
  ['高级讲师', 'Senior lecturer'],
  ['金牌讲师', 'Master lecturer'],
  ['', ''],
]

/**
 * Numbered after the filter, so ids and levels run on without gaps.
 */
const billboard = ({ members, organizations }: Company) =>
  members
    .filter(({ roles }) => roles.some((role) => ['lecturer', 'teacher', 'expert'].includes(role)))
    .map(({ id, lecturerId, fullName, headPortraitPath, organization }, n) => ({
      id: makeId('billboard', n),
      lecturerId: lecturerId ?? makeId('outside lecturer', n),
      lecturerName: fullName,
      lecturer: {
        memberId: id,
        headPortraitPath,
        levelName: say(...LEVELS[n % LEVELS.length]!),
        rootOrgName: organizations[0]!.name,
        organizationName: organization.name,
      },
    }))

/**
 * A billboard size that is missing, 0 or not a number gives ten entries.
 */
export default {
  'GET api/v1/training/home-lecturer': open(({ company, query }) =>
    billboard(company).slice(0, Number(query.size) || 10),
  ),
  'GET api/v1/course-study/course-front/lecturer-course': ({ company, query }) =>
    page(
      Object.values(company.courses).map(({ id, name, cover }, n) => ({
        id,
        name,
        coverPath: cover,
        visits: visitsOf(n),
      })),
      query,
    ),
  'GET api/v1/training/lecturer/app/lecturer-lessons-record': ({ company, query }) =>
    page(
      Object.values(company.classes).map(({ id, name }, n) => ({
        id,
        businessName: name,
        startTime: fromNow((n * 3 + 1) * DAY),
        classroomAddress: say('培训中心 203', 'Training centre, room 203'),
      })),
      query,
    ),
} satisfies SiteAnswers
