/*
 * Answers the profile requests of the local site from memory. The table at the end leads each
 * address to a function that reads or changes the company's members and the additional record that
 * `makePersons` keeps for each. A contact changes in steps: `sendCode` notes where a code went, an
 * address is then proved by a request of its own, and `changeContact` uses the code up. `refuse`
 * ends an answer, so the lines after it can rely on what was checked.
 */
import { phoneCode } from '~/local/site/answers/signIn'
import { storeOf } from '~/local/site/store'
import {
  makeId,
  page,
  refuse,
  say,
  type Company,
  type Member,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import { userOf } from '~/local/site/user'

type Named = readonly [zh: string, en: string]
/**
 * The keys are those that the page asks for. Ids are made from the place in a list, so reordering
 * changes what a stored id means: place 0 under 5 is the identity card that each member starts
 * with.
 */
const configs: Record<string, readonly Named[]> = {
  3: [
    ['中共党员', 'Party member'],
    ['共青团员', 'Youth League member'],
    ['民主党派', 'Democratic party'],
    ['群众', 'No party'],
  ],
  5: [
    ['身份证', 'Identity card'],
    ['护照', 'Passport'],
    ['港澳台居民居住证', 'Residence permit'],
  ],
}
/**
 * An unknown key gives an empty list, not a refusal.
 */
const choices = (key: string) =>
  (configs[key] ?? []).map(([zh, en], n) => ({ id: makeId(`config${key}`, n), value: say(zh, en) }))

const positions: readonly Named[] = [
  ['装配技师', 'Assembly technician'],
  ['质检员', 'Inspector'],
  ['工艺工程师', 'Process engineer'],
  ['班组长', 'Team leader'],
  ['设备管理员', 'Equipment keeper'],
  ['销售顾问', 'Sales consultant'],
]
/** More than two pages, so that the list has something to load. */
const positionsOf = ({ organizations }: Company, kind: 'position' | 'job') =>
  Array.from({ length: 45 }, (_, n) => {
    // Six names are used in turn. The first six stay plain; n = 6 gives ceil(7 / 6) = 2, so '装配技师
    // 2', and the last, n = 44, ends in 8.
    const [zh, en] = positions[n % positions.length]!
    // The organisation is taken in turn as well, leaving out the first one in the list.
    return {
      id: makeId(kind, n),
      name: n < positions.length ? say(zh, en) : `${say(zh, en)} ${Math.ceil((n + 1) / positions.length)}`,
      organizationName: organizations[1 + (n % (organizations.length - 1))]!.name,
    }
  })

/**
 * Holds what the company's own member object isn't used for here; name, mobile, email and
 * organisation are changed on that object instead. `null` in the last two means that no account is
 * bound.
 */
interface Own {
  account: string
  summary: string
  politicalizationId: string
  credentialType: string
  credentialValue: string
  majorPositionId: string
  jobId: string
  unionId: string | null
  companyWechatId: string | null
}
/**
 * `n` keeps the members apart: it gives the two digits in the middle of the number, so n = 0
 * yields 31011519901012347X with 18 characters.
 */
const firstOwn = ({ name }: Member, n: number): Own => ({
  account: name,
  summary: '',
  politicalizationId: makeId('config3', n % 4),
  credentialType: makeId('config5', 0),
  credentialValue: `3101151990${String(10 + n).padStart(2, '0')}12347X`,
  majorPositionId: makeId('position', n % positions.length),
  jobId: makeId('job', n % positions.length),
  unionId: null,
  companyWechatId: null,
})
export const makePersons = ({ members }: Company) => ({
  own: new Map<string, Own>(members.map((member, n) => [member.id, firstOwn(member, n)])),
  /** Where the last code of each member went, and whether it has come back. */
  codes: new Map<string, { to: string; isProved: boolean }>(),
})
const persons = ({ state }: Pick<SiteCall, 'state'>) => state('persons', makePersons)
/** Somebody may have registered since. */
function ownOf(call: SiteCall): Own {
  // A member who came later gets the next `n` from the size of the map, which continues the
  // numbering of the first ones.
  const { own } = persons(call)
  if (!own.has(call.member.id)) own.set(call.member.id, firstOwn(call.member, own.size))
  return own.get(call.member.id)!
}

/**
 * Keeps two characters in front and three at the end: 18 characters become 2 + 13 asterisks + 3.
 * Up to seven are shown as they are, which also keeps the count for `repeat` from falling below
 * zero.
 */
const hidden = (number: string) =>
  number.length > 7 ? `${number.slice(0, 2)}${'*'.repeat(number.length - 5)}${number.slice(-3)}` : number

/**
 * Put together anew for each request, so a change shows at the next read. `name` has to follow the
 * spread, as the account name replaces what `userOf` may give there.
 */
function record(call: SiteCall) {
  const { company, member } = call
  const own = ownOf(call)
  const nameOf = (key: string, id: string) => choices(key).find((choice) => choice.id === id)?.value ?? ''
  const placeOf = (kind: 'position' | 'job', id: string) =>
    positionsOf(company, kind).find((place) => place.id === id) ?? null
  return {
    ...userOf(member),
    name: own.account,
    job: placeOf('job', own.jobId),
    majoyPosition: placeOf('position', own.majorPositionId),
    unionId: own.unionId,
    companyWechatId: own.companyWechatId,
    memberDetail: {
      headPortraitPath: member.headPortraitPath,
      summary: own.summary,
      politicalizationId: own.politicalizationId,
      credentialType: own.credentialType,
      credentialTypeName: nameOf('5', own.credentialType),
      credentialValue: hidden(own.credentialValue),
    },
  }
}

/**
 * The member is left out of the search, so their own present number or address isn't taken.
 */
const isTaken = ({ company, member }: SiteCall, field: 'mobile' | 'email', value: string) =>
  company.members.some((other: Member) => other !== member && other[field] === value)

function sendCode(call: SiteCall, to: string, field: 'mobile' | 'email') {
  if (isTaken(call, field, to)) refuse(field === 'mobile' ? 90155 : 90156, 'taken')
  // There is one entry per member for both kinds: a new code replaces the former one and has to be
  // proved again, even when the first went to a phone and the second to an address.
  persons(call).codes.set(call.member.id, { to, isProved: false })
  return { key: 1 }
}

/** A number comes with its code; an address only after its code was checked. */
function changeContact(call: SiteCall): void {
  const { member, body } = call
  const code = persons(call).codes.get(member.id)
  if (body.phoneNumber) {
    // The code itself is checked before the number that it belongs to, so a wrong code is reported
    // as wrong even if the number differs too.
    if (body.phoneCaptcha !== phoneCode) refuse(90151, '验证码错误')
    if (code?.to !== body.phoneNumber) refuse(20133, say('验证码与手机号不匹配', 'The code belongs to another number'))
    member.mobile = body.phoneNumber
  }
  if (body.newEmail) {
    // The body carries no code for an address. What counts is that it was proved before, and for
    // this very address.
    if (!code?.isProved || code.to !== body.newEmail) refuse(90146, '验证码已失效')
    member.email = body.newEmail
  }
  // A code serves for one change. A refusal above never gets here, so the code stays usable for
  // another try.
  if (body.phoneNumber || body.newEmail) persons(call).codes.delete(member.id)
}

function update(call: SiteCall) {
  const { company, member, body } = call
  const own = ownOf(call)
  // Goes first, so that a refused code leaves the other fields of the request unsaved.
  changeContact(call)
  if (body.account && [...persons(call).own.values()].some((other) => other !== own && other.account === body.account))
    refuse(90157, say('该账号已被使用', 'This account name is in use'))
  if (body.name) member.fullName = body.name
  // Compared with `undefined` because 0 would be a value too, whereas an empty name above is
  // ignored.
  if (body.sex !== undefined) member.sex = body.sex
  if (body.organizationId)
    member.organization =
      company.organizations.find(({ id }) => id === body.organizationId) ?? refuse(404, 'no such organisation')
  // Only fields that were sent are touched. An empty text counts as sent and clears the field.
  for (const field of [
    'account',
    'summary',
    'politicalizationId',
    'credentialType',
    'credentialValue',
    'majorPositionId',
    'jobId',
  ] as const)
    if (body[field] !== undefined) own[field] = String(body[field])
}

/**
 * Climbs from the organisation asked for to the top. Adding each in front puts the top first for
 * counting, so it gets depth 1; the reversed answer begins with the one asked for. A department
 * right below the top gives depths 2, 1, and an unknown id gives an empty list.
 */
const parents = ({ company, query }: SiteCall) => {
  const way = []
  for (
    let at = company.organizations.find(({ id }) => id === query.organizationId);
    at;
    at = company.organizations.find(({ id }) => id === at?.parentId)
  )
    way.unshift(at)
  return way.map(({ id, name }, n) => ({ id, name, depth: n + 1 })).reverse()
}
/**
 * The first half of the filter keeps the top organisations out when no `parentId` is asked for;
 * two missing values would otherwise be equal. `isParent` tells whether there is a further level
 * to open.
 */
const children = ({ company: { organizations }, query }: SiteCall) =>
  organizations
    .filter(({ parentId }) => parentId && parentId === query.parentId)
    .map(({ id, name }) => ({ id, name, isParent: organizations.some(({ parentId }) => parentId === id) }))

/** The position blocks answer that address, and come here when the positions of one organisation are asked for. */
export const selectPosition = ({ company, query }: Pick<SiteCall, 'company' | 'query'>) =>
  page(positionsOf(company, 'position'), query)

/**
 * Leads the number in `mrlLoginBy` to the field that binding fills and unbinding empties.
 */
const FIELD = { 3: 'unionId', 1: 'companyWechatId' } as const

export default {
  'GET api/v1/human/member/my-self': record,
  'GET api/v1/human/member/visible-person-info': () => ({
    canEditPhoneNumber: true,
    canEditEmail: true,
    editable: { head: true },
  }),
  'PUT api/v1/human/member/person-message': (call) => {
    // Either may come alone; what is missing stays as it was.
    const { headPortrait, summary } = call.body
    if (summary !== undefined) ownOf(call).summary = summary
    const file = headPortrait
      ? (storeOf(call).records.get(String(headPortrait)) ?? refuse(10001, 'no such file'))
      : undefined
    // Changes the member object itself, so the list of the company shows the new picture as well.
    if (file) Object.assign(call.member, { headPortrait, headPortraitPath: file.path })
  },
  'PUT api/v1/human/member/update-person': update,
  'GET api/v1/human/member-config/list': ({ query }) => choices(query.key),
  'GET api/v1/human/member/check-phone-captcha': (call) => sendCode(call, call.query.phoneNumber, 'mobile'),
  'GET api/v1/human/member/check-email-captcha': (call) => sendCode(call, call.query.email, 'email'),
  'GET api/v1/human/member/email-validate-code': (call) => {
    // The only place where a code becomes proved. Without a code that was sent before, even the
    // right digits are refused.
    const code = persons(call).codes.get(call.member.id)
    if (!code || call.query.passCaptcha !== phoneCode) refuse(90151, '验证码错误')
    code.isProved = true
  },
  'GET api/v1/human/job/select-job': ({ company, query }) => page(positionsOf(company, 'job'), query),
  'GET api/v1//system/organization/get-all-parent-orginization': parents,
  'GET api/v1//system/organization/find-children': children,
  'POST api/v1/human/member/third-account/bind': (call) => {
    // The code is stored as the id of the bound account. Binding the same one again is allowed to
    // its holder and refused to others.
    const { code, mrlLoginBy } = call.body
    const field = FIELD[mrlLoginBy as 1 | 3]
    if ([...persons(call).own].some(([id, own]) => id !== call.member.id && own[field] === code))
      refuse(90158, say('该账号已绑定其他成员', 'This account is bound to somebody else'))
    ownOf(call)[field] = code
  },
  'POST api/v1/human/member/third-account/unbind': (call) => {
    ownOf(call)[FIELD[call.body.mrlLoginBy as 1 | 3]] = null
  },
} satisfies SiteAnswers
