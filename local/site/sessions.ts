import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import type { Company, Member } from './company'
import { cipherKeys } from './edition'

/** AES in ECB mode, as the app enciphers; the key decides the variant. */
const aes = (key: string) => `aes-${Buffer.from(key).length * 8}-ecb`
export function encipher(text: string, key = cipherKeys.key): string {
  const cipher = createCipheriv(aes(key), key, null)
  return Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]).toString('base64')
}
export function decipher(text: string, key = cipherKeys.key): string {
  const cipher = createDecipheriv(aes(key), key, null)
  return Buffer.concat([cipher.update(text, 'base64'), cipher.final()]).toString('utf8')
}

export interface AuthToken {
  access_token: string
  token_type: 'Bearer'
  expires_in: number
  userid: string
}

/** The token tells by itself whose it is, so that a browser stays signed in when the site starts anew. It holds "__" and "=", as real ones may. */
export function makeToken(member: Member, expiresIn = 7 * 86_400): AuthToken {
  const content = encipher(JSON.stringify([member.name, Date.now() + expiresIn * 1000, randomBytes(3).toString('hex')]))
  return {
    access_token: `sr__${Buffer.from(content, 'base64').toString('base64url')}=`,
    token_type: 'Bearer',
    expires_in: expiresIn,
    userid: member.id,
  }
}

/** Whose token it is; nobody's once it has expired or was ended. */
export function memberOf(company: Company, ended: Set<string>, token: string | undefined): Member | undefined {
  if (!token?.startsWith('sr__') || ended.has(token)) return undefined
  try {
    const [name, until] = JSON.parse(decipher(Buffer.from(token.slice(4), 'base64url').toString('base64'))) as [
      string,
      number,
    ]
    return until > Date.now() ? company.members.find((member) => member.name === name) : undefined
  } catch {
    return undefined // made up, or of another edition
  }
}

const afterTheFirst = (text: string | undefined, mark: string) =>
  text?.includes(mark) ? text.slice(text.indexOf(mark) + mark.length) : undefined

/** The bare token of a request: from the header, else from the address (media, sockets), else from the cookie. */
export function tokenOf(
  headers: Record<string, string | string[] | undefined>,
  query: Record<string, string>,
): string | undefined {
  const cookie = String(headers.cookie ?? '')
    .split(/;\s*/)
    .find((part) => part.startsWith('authorization='))
  const header =
    headers.authorization === undefined ? undefined : (afterTheFirst(String(headers.authorization), '__') ?? '')
  return header ?? query.access_token ?? afterTheFirst(cookie && decodeURIComponent(cookie), '__')
}
