import type { SiteCall } from '~/local/site/types'

/** Who follows which expert or topic, with the id that ends it. */
export const makeFollows = () => new Map<string, { memberId: string; businessId: string }>()
export const followsOf = ({ state, member }: Pick<SiteCall, 'state' | 'member'>, businessId: string): string[] =>
  [...state('follows', makeFollows)]
    .filter(([, follow]) => follow.memberId === member.id && follow.businessId === businessId)
    .map(([id]) => id)
