/*
 * Answers of the local site for the topics and certificates that the popups of the home ask for.
 * What members do is kept in the state of the site, so a later request sees it: a topic stays
 * followed, and a certificate that was read isn't offered again.
 */
import { makeId, page, refuse, type Company, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { followsOf, makeFollows } from '~/packages/center-components/site/follows'

/** Certificates that members haven't been shown, by member. */
export const newCertificates = ({ members, certificates }: Company) =>
  new Map(members.slice(0, 1).map(({ id }) => [id, Object.values(certificates).slice(0, 1)]))

/**
 * Follows a comma-separated list of topics for the member who asks. Empty parts are dropped, so a
 * missing list follows nothing, and a topic that is followed already gets no second entry.
 */
function follow(call: SiteCall): void {
  const { memberId, topicIds } = call.body as { memberId?: string; topicIds?: string }
  if (memberId !== call.member.id) refuse(403, 'somebody else', 403)
  const follows = call.state('follows', makeFollows)
  for (const businessId of (topicIds ?? '').split(',').filter(Boolean))
    if (!followsOf(call, businessId).length) follows.set(makeId('follow', follows.size), { memberId, businessId })
}

export default {
  'GET api/v1/mix-biz/topic/front-page-list': ({ company, query }) =>
    page(
      Object.values(company.topics).map(({ id, name }) => ({ id, name })),
      query,
    ),
  'POST api/v1/mix-biz/attention/topics': follow,
  'PUT api/v1/human/member/first/:id': ({ member, params }) => {
    // Members can end only their own first sign-in.
    if (params.id !== member.id) refuse(403, 'somebody else', 403)
    member.initSetting = 1
  },
  'GET api/v1/system/certificate-record/front/find-obtained': ({ state, member }) =>
    state('new certificates', newCertificates).get(member.id) ?? [],
  'PUT api/v1/system/certificate-record/update-read-status': ({ state, member }) => {
    // Both certificate requests name the same state, so after this the list of the member is
    // empty.
    state('new certificates', newCertificates).delete(member.id)
  },
} satisfies SiteAnswers
