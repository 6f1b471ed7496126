/*
 * Answers the registration requests of the simulated site. register checks the captcha, the code
 * and the address, then puts a registration on the waiting list; confirm finds it there by its id,
 * and finish turns it into a member with a token unless audit is on. If no further details are
 * wanted, register calls finish itself. New members go into company.members, where known finds
 * them at the next attempt.
 */
import { captchaText, phoneCode } from '~/local/site/answers/signIn'
import { makeToken } from '~/local/site/sessions'
import { bilingual, type GuestCall, makeId, open, refuse, type SiteAnswers } from '~/local/site/types'

interface Registration {
  id: string
  address: string
}
/**
 * register changes this object in place and confirm reads it back, so both rely on state handing
 * out the same one.
 */
const stateOf = ({ state }: GuestCall) => state('registrations', () => ({ waiting: [] as Registration[], failures: 0 }))
/**
 * Name, mobile and e-mail count alike: a newcomer stored with mobile 13900001111 is found by that
 * number even after choosing another name.
 */
const known = ({ company }: GuestCall, account: unknown) =>
  company.members.find(({ name, mobile, email }) => [name, mobile, email].includes(String(account)))

type RegisterConfig = { improveInfo?: number; audit?: number }
const configOf = ({ rules }: GuestCall) => (rules.REGISTER_CONFIG ?? {}) as RegisterConfig

/**
 * Takes the seventh member as a pattern and overrides what a newcomer brings. An address with @
 * becomes the e-mail, another one the mobile. What is left out falls back: the name to the
 * address, the full name to the name, an unknown organization to the first one.
 */
function makeMember({ company }: GuestCall, address: string, fields: Record<string, string> = {}) {
  const name = fields.userName || address
  const fullName = fields.fullName || name
  const member = bilingual(
    {
      ...company.members[6],
      id: makeId('member', company.members.length),
      name,
      password: fields.pword || '',
      mobile: address.includes('@') ? '' : address,
      email: address.includes('@') ? address : '',
      roles: ['student' as const],
      initSetting: 0 as const,
      createTime: Date.now(),
      organization: company.organizations.find(({ id }) => id === fields.organizationId) ?? company.organizations[0],
    },
    { fullName: [fullName, fullName] },
  )
  company.members.push(member)
  return member
}

/** Status 0: an administrator looks at it first. */
function finish(call: GuestCall, { address }: Registration, fields?: Record<string, string>) {
  // With audit 1 no member is made, so there is no token to hand out either.
  if (Number(configOf(call).audit) === 1) return { status: 0 }
  const member = makeMember(call, address, fields)
  return { status: 1, name: member.name, tokenMap: makeToken(member) }
}

/** The second wrong code also asks for the captcha. */
function register(call: GuestCall) {
  const { body } = call
  const state = stateOf(call)
  // Stands before the check of the code: after two wrong codes, a wrong captcha ends the call here
  // and doesn't raise the count. This relies on refuse throwing.
  if (state.failures >= 2 && String(body.captcha).toUpperCase() !== captchaText)
    refuse(90118, '图片验证码错误', 422, { extend: { showCaptcha: true } })
  // The count rises only when the code is wrong: from 0 to 1 showCaptcha is false, from 1 to 2 it
  // is true.
  if (body.pword !== phoneCode) refuse(90151, '验证码错误', 422, { extend: { showCaptcha: ++state.failures >= 2 } })
  if (known(call, body.userName)) refuse(90155, '该手机号已注册')
  // Reached only with a right code and a new address; a known address leaves the count as it was.
  state.failures = 0
  // Nothing here takes entries off the list, so its length numbers each registration anew.
  const registration = { id: makeId('registration', state.waiting.length), address: String(body.userName) }
  state.waiting.push(registration)
  // If improveInfo isn't 1, the fields of finish are spread over the answer below and bring the
  // token at once; otherwise the spread adds nothing.
  const isWhole = Number(configOf(call).improveInfo) !== 1
  return {
    id: registration.id,
    name: registration.address,
    status: Number(configOf(call).audit) === 1 ? 0 : 1,
    ...(isWhole && finish(call, registration)),
  }
}

/**
 * Serves the skipped sheet as well: fields missing from the body get the fallbacks of makeMember.
 */
const confirm = (call: GuestCall) => {
  const registration =
    stateOf(call).waiting.find(({ id }) => id === call.body.registerId) ?? refuse(90152, '登录信息已失效')
  return finish(call, registration, call.body)
}

/**
 * Gives one level of the tree; isParent tells whether asking again with that id brings anything.
 */
const departments = ({ company }: GuestCall, above: string) =>
  company.organizations
    .filter(({ parentId }) => parentId === above)
    .map(({ id, name }) => ({ id, name, isParent: company.organizations.some(({ parentId }) => parentId === id) }))

/**
 * Found by the key in the query; a key that isn't listed gives an empty list.
 */
const entries: Record<number, string[]> = {
  2: ['其他', '回族', '壮族', '满族', '汉族'],
  4: ['高中及以下', '大专', '本科', '硕士', '博士'],
  5: ['身份证', '护照', '港澳居民来往内地通行证'],
}

/**
 * improveInfo 1 makes register stop before finish, and audit 0 lets confirm answer with a token.
 */
export const rules = {
  REGISTER_CONFIG: {
    improveInfo: 1,
    audit: 0,
    regiestType: 1,
    registerMethod: 1,
    fields: [
      { field: 'fullName', isOpen: 1, isRequired: 1 },
      { field: 'accountMethod', isOpen: 1, isRequired: 1 },
      { field: 'pword', isOpen: 1, isRequired: 1 },
      { field: 'organization', isOpen: 1, isRequired: 1 },
      { field: 'registerEducation', isOpen: 1 },
      { field: 'sex', isOpen: 1 },
    ],
  },
}

export default {
  'POST oauth/api/v1/register': open(register),
  'POST oauth/api/v1/third-authorized/register': open(register),
  'POST oauth/api/v1/submit-confirm-info': open(confirm),
  'POST oauth/api/v1/skip-confirm-info': open(confirm),
  'POST oauth/api/v1/official-user-register/login': open((call) => {
    // pword is the code that was sent, not the member's password; an unknown account and a wrong
    // code get the same refusal.
    const { userName, pword } = call.body
    const member = known(call, userName)
    return member && pword === phoneCode ? makeToken(member) : refuse(90110, '账号或密码错误')
  }),
  'GET oauth/api/v1/user-name/repeat': open((call) => ({ repeat: Boolean(known(call, call.query.userName)) })),
  'GET oauth/api/v1/find-orgs-picker': open((call) => departments(call, call.company.organizations[0].id)),
  'GET api/v1/oauth/org-find-childs': open((call) => departments(call, call.query.id)),
  'GET api/v1/human/member-config/open': open(({ query }) =>
    (entries[Number(query.key)] ?? []).map((value, n) => ({
      id: makeId('memberConfig', Number(query.key) * 100 + n),
      key: Number(query.key),
      value,
    })),
  ),
} satisfies SiteAnswers
