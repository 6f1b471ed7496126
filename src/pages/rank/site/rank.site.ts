/*
 * Answers the ranking requests of the local site, with the period taken from the end of the
 * address. Five lists rank the company's members by a kind, the sixth ranks entries of the library
 * by computed totals. Both ways hand their rows and the query to page.
 */
import { libraryOf, recordOf } from '@/pages/knowledge/site/library'
import { type RankKind, rankMembers } from '~/local/site/ranking'
import { type GuestCall, page, type SiteAnswer, type SiteAnswers } from '~/local/site/types'

/** How much a list grows from one period to the next. */
const SPANS: Record<string, number> = { day: 1, week: 6, month: 22, quarter: 60, year: 210, total: 480 }

const rank =
  (kind: RankKind): SiteAnswer =>
  (call) =>
    page(rankMembers(call, kind, call.company.members, call.params.range), call.query)

const rankKnowledge = (call: GuestCall, range: string) => {
  const library = libraryOf(call)
  // Totals fall with the place, so the rows are in order already: for month the first gets 9 × 22
  // = 198 and the ninth 1 × 22 = 22. The range must be a key of SPANS, or the totals become NaN.
  return library.entries.slice(0, 9).map((entry, n) => ({
    ...recordOf(library, entry),
    headPortraitPath: entry.cover,
    dataTotal: (9 - n) * SPANS[range],
  }))
}

export default {
  'GET api/v1/aggregation/rank/study-time/:range': rank('minutes'),
  'GET api/v1/aggregation/rank/credit/:range': rank('credit'),
  'GET api/v1/aggregation/rank/course-hour/:range': rank('hour'),
  'GET api/v1/aggregation/rank/integral/:range': rank('points'),
  'GET api/v1/aggregation/rank/course/finish-count/:range': rank('courses'),
  'GET api/v1/aggregation/rank/knowledge/browse/:range': (call) =>
    page(rankKnowledge(call, call.params.range), call.query),
} satisfies SiteAnswers
