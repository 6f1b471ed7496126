/*
 * Answers two guest addresses about topics with the members' own handlers. The cast only satisfies
 * the types: a handler reused here must not need a member.
 */
import system from '~/local/site/answers/system'
import { open, type GuestCall, type SiteAnswers, type SiteCall } from '~/local/site/types'

/** Guests hear the same as members. */
const sameAs = (answer: (call: SiteCall) => unknown) => open((call: GuestCall) => answer(call as SiteCall))

export default {
  'GET api/v1/system/topic-type/front-guest': sameAs(system['GET api/v1/system/topic-type/front']),
  'GET api/v1/system/topic/select-front-guest': sameAs(system['GET api/v1/system/topic/select-front']),
} satisfies SiteAnswers
