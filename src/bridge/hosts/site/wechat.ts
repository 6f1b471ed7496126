/*
 * Answers the WeChat signing request with fixed values and the current time in whole seconds.
 */
import { open, type SiteAnswers } from '~/local/site/types'

export default {
  'POST api/v1/security-center/wechat/auth': open(() => ({
    appId: 'wx-starriver',
    timestamp: Math.floor(Date.now() / 1000),
    noncestr: 'starriver',
    signature: 'simulated',
  })),
} satisfies SiteAnswers
