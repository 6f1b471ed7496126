import { DES } from 'des.js'
import { ticketKey } from '~/local/site/edition'
import { makeToken } from '~/local/site/sessions'
import { open, refuse, type GuestCall, type SiteAnswers } from '~/local/site/types'

/** A messenger's codes are "code-<account>". */
const byCode = ({ company }: GuestCall, code = '') => company.members.find(({ name }) => code === `code-${name}`)

function run(type: 'encrypt' | 'decrypt', bytes: Buffer, key: string): Buffer {
  const machine = DES.create({ type, key: [...Buffer.from(key)].slice(0, 8) })
  return Buffer.from([...machine.update([...bytes]), ...machine.final()])
}
/** As portals encipher it; they write "portal&" before the account. */
export const ticketOf = (text: string, key = ticketKey): string =>
  run('encrypt', Buffer.from(text), key).toString('base64')

function byTicket({ company }: GuestCall, ticket = '') {
  try {
    const account = run('decrypt', Buffer.from(ticket, 'base64'), ticketKey).toString()
    return company.members.find(({ name }) => name === account)
  } catch {
    return undefined
  }
}

const unknown = (): never => refuse(90105, '账号不存在，请联系管理员')
const signedIn = (call: GuestCall) => {
  const { code, companyId, state } = call.query
  // Links name it by its organisation.
  const { id, organizations } = call.company
  if (companyId && ![id, organizations[0].id].includes(companyId)) refuse(90123, '企业不存在')
  return {
    ...makeToken(byCode(call, code) ?? byTicket(call, code) ?? unknown()),
    company_name: call.company.name,
    state: state ?? '',
  }
}

export default {
  'GET api/v1/security-center/oauth2/code': open(({ member }) =>
    member ? { code: `code-${member.name}` } : refuse(401, 'nobody is signed in', 401),
  ),
  'POST api/v1/security-center/common-login/access-token': open(signedIn),
  'POST api/v1/security-center/common-login/auth': open((call) => {
    const member = byTicket(call, call.query.ticket) ?? byCode(call, call.query.code)
    return member ? { errorCode: 0, message: '', data: makeToken(member) } : { errorCode: 90105, message: '账号不存在' }
  }),
  'GET api/v1/security-center/free-login/auth': open(signedIn),
  'GET api/v1/security-center/celebrity/auth': open(signedIn),
  'GET api/v1/security-center/xiaoke/auth': open(signedIn),
  'GET api/v1/security-center/common-login/bridge/config': open(() => ({ code: 404 })),
  'GET api/v1/aggregation/message-notice/find': ({ query }) => ({ id: `record-${query.msgId}` }),
} satisfies SiteAnswers
