/*
 * Signs members in by password, by a code from the phone or by both, and registers new ones.
 * `known` finds the account and `makeToken` ends a successful sign-in. For the member with a
 * second factor `login` gives out a mark instead, which `secondFactor` exchanges for the token.
 * Failures and waiting sign-ins are kept in state between the requests. The checks rely on
 * `refuse` not returning: the lines after it take the check as passed.
 */
import type { Member } from '../company'
import { makeToken } from '../sessions'
import { bilingual, type GuestCall, makeId, open, refuse, reply, say, type SiteAnswers } from '../types'

/** What stands in every captcha picture, and the code that every phone receives. */
export const captchaText = 'STAR'
export const phoneCode = '246810'
/** Signs in with a code from the phone as well. */
const withSecondFactor = 'qiaoan'

/**
 * A sign-in whose password was right and that waits for its second step; the client sends `mark`
 * back to name it.
 */
interface Pending {
  member: Member
  mark: string
}
const signInState = ({ state }: GuestCall) =>
  state('signIn', () => ({ failures: new Map<string, number>(), pending: [] as Pending[], codes: 0 }))

/**
 * Only the input is trimmed and put in lower case, so names, numbers and mail addresses have to be
 * stored that way to be found. Empty input finds nobody, even where a member's own field is empty.
 */
const known = ({ company }: GuestCall, account: unknown) => {
  const text = String(account ?? '')
    .trim()
    .toLowerCase()
  return company.members.find(({ name, mobile, email }) => text && [name, mobile, email].includes(text))
}
function checkCompany({ company, body }: GuestCall) {
  const name = String(body.company_name ?? '')
  // The company's name may be left out; one that is given has to match.
  if (name && !isCompany(company.organizations[0], name)) refuse(90123, '企业不存在')
}
/** By its name in either language. */
export const isCompany = ({ name }: { name: string }, asked: string): boolean =>
  [name, '星河制造', 'Starriver Manufacturing'].includes(asked)
const checkCode = (code: unknown) => {
  if (String(code) !== phoneCode) refuse(90151, '验证码错误')
}

/** After five wrong passwords an account also wants the text of the captcha. */
function login(call: GuestCall) {
  checkCompany(call)
  const { failures, pending } = signInState(call)
  const { username, pword, captcha } = call.body
  const failed = failures.get(username) ?? 0
  // The captcha comes before the password, so a wrong text doesn't raise the count. Its case
  // doesn't matter.
  if (failed >= 5 && String(captcha).toUpperCase() !== captchaText)
    refuse(90151, '验证码错误', 422, { needCaptcha: true })
  const member = known(call, username)
  if (!member || member.password !== pword) {
    // The fifth wrong password stores 5 and already answers with `needCaptcha`, so that the sixth
    // try can bring the text. Unknown accounts are counted and refused in the same way as wrong
    // passwords.
    failures.set(username, failed + 1)
    refuse(90110, '账号或密码错误', 422, { needCaptcha: failed + 1 >= 5 })
  }
  // The right password sets the count back, also when a second step follows.
  failures.delete(username)
  if (member.name !== withSecondFactor) return makeToken(member)
  const mark = `factor-${pending.length}`
  pending.push({ member, mark })
  return { factorMark: mark, factorType: '0' }
}

function secondFactor(call: GuestCall) {
  const { pending } = signInState(call)
  const { factorMark, factorType, dynamicPassword, pword } = call.body
  const waiting = pending.find(({ mark }) => mark === factorMark) ?? refuse(90152, '登录信息已失效')
  // Type 1 asks for the password again, any other type for the code from the phone.
  if (String(factorType) === '1' ? pword !== waiting.member.password : dynamicPassword !== phoneCode)
    refuse(90151, '验证码错误')
  // A mark is good for one sign-in. After a wrong answer this line isn't reached, so the member
  // can try again with the same mark.
  pending.splice(pending.indexOf(waiting), 1)
  return makeToken(waiting.member)
}

function sendCode(call: GuestCall) {
  // An unknown account is refused, but not where the request has no username or carries the mark
  // of a sign-in that has begun.
  if (call.body.username !== undefined && !known(call, call.body.username) && !call.body.factorMark)
    refuse(90105, '账号不存在')
  return { time: 60 }
}

function register(call: GuestCall) {
  const { company, body } = call
  if (known(call, body.userName ?? body.name)) refuse(90155, '该手机号已注册')
  if (body.verificationCode ?? body.dynamicPassword) checkCode(body.verificationCode ?? body.dynamicPassword)
  // The seventh member serves as the pattern: whatever isn't set below, such as the job, is copied
  // from there.
  const like = company.members[6]
  const name = String(body.userName ?? body.name ?? `guest${company.members.length}`).toLowerCase()
  // The id continues the count of members. One name, or failing that the account, serves as the
  // full name in both languages.
  const member = bilingual(
    {
      ...like,
      id: makeId('member', company.members.length),
      name,
      password: String(body.pword ?? body.password ?? ''),
      mobile: name,
      roles: ['student'] as Member['roles'],
      initSetting: 0 as const,
    },
    { fullName: [String(body.fullName ?? name), String(body.fullName ?? name)] },
  )
  // Adding at the end lets `known` find the member at once and leaves the others in their places,
  // on which their medals depend.
  company.members.push(member)
  return { ...makeToken(member), status: 1, name, tokenMap: makeToken(member) }
}

/**
 * Draws the text letter by letter, at x 14, 39, 64 and 89. Every second letter sits 4 lower and
 * leans the other way.
 */
const captcha = () =>
  reply(
    `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="44" viewBox="0 0 120 44"><rect width="120" height="44" fill="#eef3f7"/><path d="M0 30Q30 4 60 26T120 14" fill="none" stroke="#9db7c9" stroke-width="2"/>${[...captchaText].map((letter, n) => `<text x="${14 + n * 25}" y="${30 + (n % 2) * 4}" font-size="26" font-family="monospace" font-weight="bold" fill="#28536b" transform="rotate(${n % 2 ? 8 : -9} ${20 + n * 25} 24)">${letter}</text>`).join('')}</svg>`,
    { 'content-type': 'image/svg+xml' },
  )

/**
 * Gives one level of the tree: the children of the asked organization, or of the first one if none
 * is named. `hasChild` tells a picker whether there is a further level to ask for.
 */
const departments = ({ company, query }: GuestCall) =>
  company.organizations
    .filter(({ parentId }) => parentId === (query.id ?? query.parentId ?? company.organizations[0].id))
    .map((organization) => ({
      ...organization,
      hasChild: company.organizations.some(({ parentId }) => parentId === organization.id),
    }))

/**
 * The panel's list leaves out the member with the second factor, for whom name and password alone
 * give no token. It does so before cutting to six, so the list is still full if the company has
 * enough members.
 */
export default {
  'POST oauth/api/v1/login': open(login),
  'POST oauth/api/v1/secondary-login': open(secondFactor),
  'POST oauth/api/v1/dynamic-code': open(sendCode),
  'POST oauth/api/v1/dynamic-login': open((call) => {
    checkCompany(call)
    const member = known(call, call.body.username) ?? refuse(90105, '账号不存在')
    checkCode(call.body.dynamicPassword)
    return makeToken(member)
  }),
  'GET oauth/api/v1/captcha': open(captcha),
  'POST oauth/api/v1/logout': open(({ headers, state }) => {
    // What follows the first `__` in the header is the token. It goes into a set of ended tokens;
    // without a header there is nothing to end.
    const token = headers.authorization?.slice(headers.authorization.indexOf('__') + 2)
    if (token) state('endedTokens', () => new Set<string>()).add(token)
  }),
  'POST oauth/api/v1/register': open(register),
  'POST oauth/api/v1/third-authorized/register': open(register),
  'POST oauth/api/v1/third-authorized/login-binding': open(login),
  'POST oauth/api/v1/official-user-register/login': open(login),
  'POST oauth/api/v1/skip-confirm-info': open((call) => ({
    status: 1,
    name: '',
    tokenMap: makeToken(call.member ?? call.company.members[0]),
  })),
  'POST oauth/api/v1/submit-confirm-info': open((call) => ({
    status: 1,
    name: '',
    tokenMap: makeToken(call.member ?? call.company.members[0]),
  })),
  'POST oauth/api/v1/register-verification-code': open(sendCode),
  'GET oauth/api/v1/find-orgs-picker': open(departments),
  'GET api/v1/oauth/org-find-childs': open(departments),
  'GET oauth/api/v1/user-name/repeat': open((call) =>
    known(call, call.query.userName ?? call.query.name) ? refuse(90155, '该手机号已注册') : {},
  ),
  'GET api/v1/human/register-invite/validate/:id': open(({ company, params }) => ({
    id: params.id,
    companyId: company.id,
    companyName: company.name,
    valid: true,
  })),

  'POST api/v1/security-center/third-auth/regiest/third-userid': open(() => ({ thirdUserId: 'starriver-demo' })),
  'GET api/v1/security-center/free-login/config': open(() => ({ isOpen: 0 })),
  'GET api/v1/security-center/common-login/config': open(() => ({ isOpen: 0 })),
  'GET api/v1/system/partyschool/captcha': open(captcha),
  'POST api/v1/system/partyschool/send': open(() => ({ time: 60 })),

  // For the panel that signs in.
  'GET site/members': open(({ company }) => ({
    company: company.name,
    members: company.members
      .filter(({ name }) => name !== withSecondFactor)
      .slice(0, 6)
      .map(({ name, password, fullName, jobName, roles, headPortraitPath }) => ({
        name,
        password,
        fullName,
        jobName,
        roles,
        picture: `/files/${headPortraitPath}`,
      })),
    hint: say('密码都是', "Everybody's password is"),
  })),
} satisfies SiteAnswers
