/*
 * Answers the sign-in requests of the local site: captcha keys, the check of a company's name, the
 * login by a messenger's code and the messengers' settings. Refusals go through `refuse` with a
 * code of their own.
 */
import { decipher, makeToken } from '~/local/site/sessions'
import { isCompany } from '~/local/site/answers/signIn'
import { type GuestCall, open, refuse, type SiteAnswers } from '~/local/site/types'

/** Codes that a messenger gave for a member; any other code belongs to somebody without an account here. */
const known: Record<string, string> = { 'wxwork-code': 'linxia', 'wechat-code': 'zhouheng' }

export const companyNamed = ({ company }: GuestCall, enciphered: unknown) => {
  let name = ''
  try {
    // `String` lets a missing field go the same way as a malformed one. A name that can't be
    // deciphered is told apart from one that is readable but unknown, which gets 90123.
    name = decipher(String(enciphered))
  } catch {
    refuse(400, 'not enciphered')
  }
  return isCompany(company.organizations[0], name)
    ? { id: company.id, name: company.name }
    : refuse(90123, '企业不存在')
}

export default {
  'GET oauth/api/v1/captcha-key': open(({ state }) => {
    const keys = state('captchaKeys', () => ({ count: 0 }))
    return `captcha-${++keys.count}`
  }),
  'POST oauth/api/v1/company/validate': open((call) => companyNamed(call, call.body.company_name)),
  'POST oauth/api/v1/third-authorized/login': open(({ company, body }) => {
    // A code that isn't in `known` gives undefined, which matches no member's name.
    const member = company.members.find(({ name }) => name === known[body.authCode])
    return member ? makeToken(member) : refuse(90105, '账号不存在', 422, { extend: { nickname: '小星' } })
  }),
  'GET api/v1/security-center/common-login/config': open(() => ({
    WECHAT: { appId: 'wx-starriver' },
    WORK_WECHAT: { corpId: 'starriver', agentId: '1' },
  })),
} satisfies SiteAnswers
