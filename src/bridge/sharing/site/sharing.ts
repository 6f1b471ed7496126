/*
 * Plays the sharing service for the local site: it answers with two share texts in two languages
 * and notes each counted share.
 */
import { open, say, type GuestCall, type SiteAnswers } from '~/local/site/types'

/**
 * The body is spread last, so a `what` in it would replace the one from the path.
 */
const count = (call: GuestCall) =>
  void call.state('shares', () => [] as unknown[]).push({ what: call.params.what, ...call.body })

export default {
  'GET api/v1/system/share-template/front': ({ company }) => [
    {
      code: 'weibo',
      content: say(`我正在${company.name}学习，推荐你也来看看！`, `Learning with ${company.name}: have a look too!`),
    },
    { code: 'bar', content: say('这份内容很实用，分享给大家。', 'This helped me, so I am passing it on.') },
  ],
  'POST api/v1/system/share-count/:what': open(count),
} satisfies SiteAnswers
