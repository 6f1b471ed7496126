import { passwordsDue } from '~/local/site/passwords'
import { refuse, say, type SiteAnswers } from '~/local/site/types'

export default {
  'POST api/v1/human/password/first-update': (call) => {
    const { member, body } = call
    // Otherwise a stolen token would be an account for good.
    if (!passwordsDue(call).delete(member.id))
      refuse(90159, say('请在设置中修改密码', 'Please change your password in the settings'))
    member.password = body.pword
  },
} satisfies SiteAnswers
