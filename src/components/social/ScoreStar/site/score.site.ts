import { makeMatchBook } from '@/pages/match/site/matchBook'
import { refuse, type SiteAnswers, type SiteCall } from '~/local/site/types'

/** What members gave, 2 to 10, by the id of what they rated. One course is rated from the start. */
const ratingsOf = ({ state, member }: SiteCall) =>
  state('ratings', () => ({ 'rated-course': { [member.id]: 7 } }) as Record<string, Record<string, number>>)

/** The new average, in tenths as the app reads it. */
function rate(call: SiteCall, id: string, score: number): number {
  if (!id || !(score > 0)) refuse(30001, 'businessId and score are needed')
  const own = (ratingsOf(call)[id] ??= {})
  if (own[call.member.id]) refuse(30002, 'rated already')
  own[call.member.id] = score
  const all = Object.values(own)
  return Math.round((all.reduce((sum, value) => sum + value, 0) / all.length) * 10)
}
/** What the member gave; "GET course-study/score" answers it, beside that of documents. */
export function ownRating(call: SiteCall) {
  const score = ratingsOf(call)[call.query.businessId!]?.[call.member.id]
  return score && { score }
}

export default {
  'POST api/v1/course-study/score': (call) => ({ avgScore: rate(call, call.body.businessId, Number(call.body.score)) }),
  'POST api/v1/mix-biz/process-works/member-score': (call) => {
    const { processWorksId: id, score } = call.body
    // The sample screen rates a work that no competition has.
    const entry =
      id === 'new-work' ? undefined : call.state('competitions', makeMatchBook).checkAudience(call.member, id)
    const memberAvgScore = rate(call, id, Number(score))
    if (entry) entry.audience[call.member.id] = Number(score) * 100
    return { memberAvgScore }
  },
} satisfies SiteAnswers
