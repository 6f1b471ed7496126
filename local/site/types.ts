import type { Socket } from 'socket.io'
import type { Company, Member } from './company'
import type { Language } from './texts'

export { atHour, dayOf, fromNow, hourNow } from './clock'
export { makeId } from './ids'
export { bilingual, say } from './texts'
export type { Company, Home, Member, Organization, Thing } from './company'

/** What an answer learns about the request, and what it can reach. */
export interface SiteCall {
  company: Company
  /** Who asks. */
  member: Member
  method: string
  /** Without leading "/" and without query. */
  path: string
  /** What stands at ":name" in the path; "*" at the end of a path is `params.rest`. */
  params: Record<string, string>
  /** Names given several times are joined by commas. */
  query: Record<string, string>
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- whatever was sent, deciphered: a record from JSON or a form, else text
  body: any
  headers: Record<string, string | undefined>
  /** The site's own root, without "/" at the end. */
  root: string
  /** The language the app stands in; texts of the company follow it by themselves. */
  language: Language
  /** The tenant's rule configurations and settings, put together from what the areas export; tests and answers may change them. */
  rules: Record<string, unknown>
  settings: Record<string, unknown>
  /** What this company remembers under a name; made on first use, kept until the site closes. */
  state: <T>(name: string, make: (company: Company) => T) => T
  /** Sends an event to the members connected in a namespace (see `SiteSockets`), to one member when an id is given. */
  emit: (namespace: string, event: string, data: unknown, memberId?: string) => void
}

/** A guest may ask: nobody, or somebody, is signed in. */
export type GuestCall = Omit<SiteCall, 'member'> & { member?: Member }

/**
 * Gives the body: a record or list goes out as JSON, text as text, nothing as an empty body,
 * an async iterable as an event stream (one event for each value), `reply(…)` as it says.
 */
export type SiteAnswer = (call: SiteCall) => unknown

/** Key: method and path, as 'GET api/v1/exam/exam/front/:id' or 'GET api/v1/some/file/*'. */
export type SiteAnswers = Record<string, SiteAnswer>

/** One connected member in a namespace. */
export interface SocketCall extends Pick<SiteCall, 'company' | 'member' | 'state' | 'emit' | 'rules'> {
  query: Record<string, string>
}
/** Key: the namespace, as '/course-study'. An area exports it as `sockets`. */
export type SiteSockets = Record<string, (socket: Socket, call: SocketCall) => void>

/** A failure the server gives on purpose. */
export class Refusal extends Error {
  constructor(
    readonly errorCode: number | string,
    message: string,
    readonly status: number,
    readonly more: Record<string, unknown> = {},
  ) {
    super(message)
    this.name = 'Refusal'
  }
}
/** By name: after a site file has changed, the dev server holds the class twice. */
export const isRefusal = (error: unknown): error is Refusal => (error as Error | undefined)?.name === 'Refusal'

/** Ends the answer with a business failure {errorCode, message}. */
export function refuse(
  errorCode: number | string,
  message: string,
  status = 422,
  more?: Record<string, unknown>,
): never {
  throw new Refusal(errorCode, message, status, more)
}

const openAnswers = new WeakSet<SiteAnswer>()
/** Marks an answer that guests may ask for; without it a call without a valid token gets 401. */
export function open(answer: (call: GuestCall) => unknown): SiteAnswer {
  // One of its own: members may be asked for the same under another path.
  const opened: SiteAnswer = (call) => answer(call)
  openAnswers.add(opened)
  return opened
}
export const isOpen = (answer: SiteAnswer): boolean => openAnswers.has(answer)

/** A raw answer: other status, headers or bytes. */
export class Reply {
  constructor(
    readonly status: number,
    readonly headers: Record<string, string>,
    readonly body: string | Buffer,
  ) {}
}
export const reply = (body: string | Buffer, headers: Record<string, string> = {}, status = 200): Reply =>
  new Reply(status, headers, body)

/** Cuts one page out of a list, by `page` (from 1) and `pageSize` (10) of the query. */
export function page<T>(
  list: readonly T[],
  query: { page?: string | number; pageSize?: string | number },
): { items: T[]; recordCount: number } {
  const size = Number(query.pageSize) || 10
  const from = (Math.max(1, Number(query.page) || 1) - 1) * size
  return { items: list.slice(from, from + size), recordCount: list.length }
}
