import { libraryOf, recordOf } from '@/pages/knowledge/site/library'
import { type GuestCall, page, type SiteAnswer, type SiteAnswers } from '~/local/site/types'

/** How much a list grows from one period to the next. */
const SPANS: Record<string, number> = { day: 1, week: 6, month: 22, quarter: 60, year: 210, total: 480 }

const rankMembers =
  (perDay: number): SiteAnswer =>
  ({ company, params, query }) =>
    page(
      company.members
        .map(({ id, fullName, headPortraitPath, organization }, n) => ({
          id,
          name: fullName,
          headPortraitPath,
          organizationName: organization.name,
          dataTotal: Math.round(perDay * SPANS[params.range] * (1 + ((n * 7) % 11) / 6)),
        }))
        .sort((a, b) => b.dataTotal - a.dataTotal),
      query,
    )

const rankKnowledge = (call: GuestCall, range: string) => {
  const library = libraryOf(call)
  return library.entries.slice(0, 9).map((entry, n) => ({
    ...recordOf(library, entry),
    headPortraitPath: entry.cover,
    dataTotal: (9 - n) * SPANS[range],
  }))
}

export default {
  'GET api/v1/aggregation/rank/study-time/:range': rankMembers(34),
  'GET api/v1/aggregation/rank/credit/:range': rankMembers(0.4),
  'GET api/v1/aggregation/rank/course-hour/:range': rankMembers(0.8),
  'GET api/v1/aggregation/rank/integral/:range': rankMembers(12),
  'GET api/v1/aggregation/rank/course/finish-count/:range': rankMembers(0.2),
  'GET api/v1/aggregation/rank/knowledge/browse/:range': (call) =>
    page(rankKnowledge(call, call.params.range), call.query),
} satisfies SiteAnswers
