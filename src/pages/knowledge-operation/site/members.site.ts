/*
 * Answers requests about the people in a community: the member list, applications, roles, a
 * ranking and the figures for its managers. communitiesOf supplies the community and is given the
 * caller's id for lists, changes and figures; the ranking looks the community up without it.
 * Memberships hold just the member's id, so personRecord joins in names from the company. The
 * ranking by period and the weekly chart are calculated by formula, as an article carries one
 * total of readings and no daily ones.
 */
import { page, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { articleRecord, openArticles } from './articleRecords'
import { communitiesOf, type Community, type Membership } from './communityBook'
import { bookOf } from './knowledgeBook'

const root = 'api/v1/knowledge-operation/circle/member'
const figures = 'api/v1/aggregation/knowledge'
const DAY = 86_400_000
/** How many days back each period reaches; the last one has no end. */
const PERIODS = [0, 1, 7, 30, 90, 3650]

/**
 * For somebody who isn't found, member is null and organization is missing altogether, so callers
 * have to test member before they use it.
 */
export const personRecord = ({ company }: SiteCall, memberId: string) => {
  const found = company.members.find((one) => one.id === memberId)
  // They have left the company.
  if (!found) return { member: null }
  const { id, fullName, headPortraitPath, organization } = found
  return { member: { id, fullName, headPortraitPath }, organization: { name: organization.name } }
}
const rowOf = (call: SiteCall, { id, memberId, memberType }: Membership) => ({
  id,
  memberType,
  ...personRecord(call, memberId),
})

/** Most read first, or most active. */
function ranking(call: SiteCall, { id, members }: Community) {
  // Period 3 is 30 / 3650, about 0.0082, and its root 0.091 turns 1000 readings into 91. Index 0
  // gives 0, which || 1 changes into the full total; an unknown index counts as one day.
  const share = (PERIODS[Number(call.query.timeDimension)] ?? 1) / PERIODS.at(-1)! || 1
  const articles = openArticles(call).filter(({ communityIds }) => communityIds.includes(id))
  // Articles count for this community alone, comments wherever the member wrote them. Over the
  // full period, 3 articles and 4 comments score (15 + 4) * 10 = 190. Returning an empty array
  // drops a person from the ranking, which is why this is a flatMap.
  const rows = members.flatMap(({ memberId }) => {
    const own = articles.filter((one) => one.memberId === memberId)
    const said = bookOf(call).comments.filter((one) => one.memberId === memberId).length
    const { member } = personRecord(call, memberId)
    if (!member) return []
    return {
      ...member,
      contentViewNum: Math.round(own.reduce((sum, { readNum }) => sum + readNum, 0) * Math.sqrt(share)),
      activeScore: Math.round((own.length * 5 + said) * Math.sqrt(share) * 10),
    }
  })
  const value = call.query.rankType === '2' ? 'activeScore' : 'contentViewNum'
  // The rank is the place after sorting, so it is added last, and just to the caller's own row.
  return rows
    .sort((a, b) => b[value] - a[value])
    .map((row, n) => (row.id === call.member.id ? { ...row, currentUserRank: n + 1 } : row))
}

export default {
  [`GET ${root}/pages`]: (call) => {
    const { members } = communitiesOf(call).asMember(call.query.id, call.member.id)
    const word = (call.query.fullName ?? '').trim().toLowerCase()
    // Names are joined in before the search, since a membership has none. An empty word matches
    // everybody; another word leaves out people whose member is null. Higher memberType comes
    // first.
    const found = members
      .map((one) => rowOf(call, one))
      .filter(({ member }) => (member?.fullName ?? '').toLowerCase().includes(word))
      .sort((a, b) => b.memberType - a.memberType)
    return page(found, call.query)
  },
  [`GET ${root}/apply/list`]: (call) =>
    communitiesOf(call)
      .asManager(call.query.knowledgeId, call.member.id)
      .applications.map((one) => rowOf(call, one)),
  [`POST ${root}/audit`]: (call) => {
    const { id, knowledgeId, auditStatus } = call.body as Record<string, string>
    communitiesOf(call).answerApplication(knowledgeId!, call.member.id, id!, auditStatus === '1')
  },
  /** `type`: the role that the member has had. */
  [`PUT ${root}/auth/:id`]: (call) => {
    const { knowledgeId, type } = call.body as Record<string, string>
    // The body tells the old role and the last argument the wanted one, so '0' passes true.
    communitiesOf(call).setAdministrator(knowledgeId!, call.member.id, call.params.id!, type === '0')
    return true
  },
  [`DELETE ${root}/:id`]: (call) =>
    communitiesOf(call).removeMember(call.query.knowledgeId!, call.member.id, call.params.id!),

  [`GET ${figures}/member/rank`]: (call) =>
    ranking(call, communitiesOf(call).communityOf(call.query.knowledgeCircleId)),
  [`GET ${figures}/analyse/keyData`]: (call) => {
    const community = communitiesOf(call).asManager(call.query.knowledgeCircleId, call.member.id)
    const articles = openArticles(call).filter(({ communityIds }) => communityIds.includes(community.id))
    const ids = articles.map(({ id }) => id)
    // newMemberNum looks back 24 hours from now, not to midnight.
    return {
      readNum: articles.reduce((sum, { readNum }) => sum + readNum, 0),
      contentNum: articles.length,
      memberNum: community.members.length,
      newMemberNum: community.members.filter(({ joinTime }) => joinTime > Date.now() - DAY).length,
      discussNum: bookOf(call).comments.filter(({ articleId }) => ids.includes(articleId)).length,
      rewardNum: articles.reduce((sum, article) => sum + (articleRecord(call, article).reward ?? 0), 0),
      taskNum: community.tasks.filter(({ status }) => status === 1).length,
      worksNum: community.tasks.reduce((sum, { works }) => sum + works.length, 0),
    }
  },
  /** A week, day by day: readings, articles or members. */
  [`GET ${figures}/analyse/chart`]: (call) => {
    const community = communitiesOf(call).asManager(call.query.knowledgeCircleId, call.member.id)
    const view = Number(call.query.viewType) || 1
    // The last entry, n = 6, is today by UTC date. View 1 stays within 40 to 99: with read 100, n
    // = 2 gives 40 + 174 % 60 = 94. Other views vary around the present number of members; view 2
    // adds 0 and 2 in turn.
    return Array.from({ length: 7 }, (_, n) => ({
      date: new Date(Date.now() - (6 - n) * DAY).toISOString().slice(0, 10),
      value: view === 1 ? 40 + ((n * 37 + community.read) % 60) : community.members.length + ((n * view) % 4),
    }))
  },
} satisfies SiteAnswers
