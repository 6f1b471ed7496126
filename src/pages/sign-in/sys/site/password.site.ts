import type { SiteAnswers } from '~/local/site/types'

export default {
  'POST api/v1/human/password/first-update': ({ member, body }) => {
    member.password = body.pword
  },
} satisfies SiteAnswers
