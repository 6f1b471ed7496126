/*
 * Plays the server's part in replacing a forgotten password, for the local site. Confirming the
 * member returns masked contacts and the way of proof; a right phone code then creates a key in
 * the site's state, and the reset exchanges that key for the new password. The requests for a
 * message or a link just succeed.
 */
import { isCompany, phoneCode } from '~/local/site/answers/signIn'
import { decipher } from '~/local/site/sessions'
import { type GuestCall, open, refuse, type SiteAnswers } from '~/local/site/types'

/** One-time keys by member. */
const keysOf = ({ state }: GuestCall) => state('resetKeys', () => new Map<string, string>())
/**
 * Keeps the first three and last four characters: 13812345678 becomes 138****5678.
 */
const hidden = (text: string) => `${text.slice(0, 3)}****${text.slice(-4)}`

export default {
  // Anna Reed is reached by e-mail alone.
  'POST oauth/api/v1/password/confirm-member': open(({ company, body }) => {
    if (!isCompany(company.organizations[0], body.companyName)) refuse(90123, '企业不存在')
    if (String(body.captcha).toUpperCase() !== 'STAR') refuse(90151, '验证码错误')
    const member = company.members.find(({ name }) => name === body.name) ?? refuse(90105, '账号不存在')
    const { id, mobile, email, organization } = member
    const isByEmail = member.name === 'annareed'
    return {
      id,
      phoneNumber: isByEmail ? '' : hidden(mobile),
      email: email.replace(/^(..).*@/, '$1***@'),
      organizationId: organization.id,
      tempField: isByEmail ? 'email' : 'phoneNumber',
    }
  }),
  'POST oauth/api/v1/password/message-code': open(() => undefined),
  'POST oauth/api/v1/password/email-link': open(() => undefined),
  'POST oauth/api/v1/password/check-code': open((call) => {
    if (call.body.verificationCode !== phoneCode) refuse(90151, '验证码错误')
    const otp = `otp-${call.body.userid}-${Date.now()}`
    // The key remembers its member, so the reset takes the account from here and not from what the
    // request claims.
    keysOf(call).set(otp, call.body.userid)
    return { otp }
  }),
  'POST oauth/api/v1/password/reset': open((call) => {
    const { otp, newPword } = call.body
    // An unknown or used key finds no id, matches no member and is refused as expired.
    const member = call.company.members.find(({ id }) => id === keysOf(call).get(otp)) ?? refuse(90146, '验证码已失效')
    member.password = decipher(newPword)
    // Deleted after use, so one key changes one password.
    keysOf(call).delete(otp)
  }),
} satisfies SiteAnswers
