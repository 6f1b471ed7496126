import { makeId, type Company, type SiteCall } from '~/local/site/types'

/** Who follows which expert or topic, with the id that ends it. Experts begin with two topics, everybody else with nothing. */
export const makeFollows = ({ members, topics }: Company) =>
  new Map<string, { memberId: string; businessId: string }>(
    members
      .filter(({ roles }) => roles.includes('expert'))
      .flatMap(({ id: memberId }) =>
        [topics.quality, topics.lean].map(({ id: businessId }) => ({ memberId, businessId })),
      )
      .map((follow, n) => [makeId('sample follow', n), follow]),
  )
export const followsOf = ({ state, member }: Pick<SiteCall, 'state' | 'member'>, businessId: string): string[] =>
  [...state('follows', makeFollows)]
    .filter(([, follow]) => follow.memberId === member.id && follow.businessId === businessId)
    .map(([id]) => id)
/** Members end their own follows; the ids of others can be guessed. */
export function endFollow({ state, member }: Pick<SiteCall, 'state' | 'member'>, id: string): boolean {
  const follows = state('follows', makeFollows)
  return follows.get(id)?.memberId === member.id && follows.delete(id)
}
