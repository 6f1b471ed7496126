import { type IncomingHttpHeaders } from 'node:http'
import type { Socket } from 'socket.io'
import { makeTable, type Table } from './answers'
import { readBody, toRecord } from './body'
import { beginClock } from './clock'
import { type Company, makeCompany, type Member } from './company'
import type { SiteModule, SiteModules } from './modules'
import { memberOf, tokenOf } from './sessions'
import { inLanguage, type Language } from './texts'
import { type GuestCall, isOpen, isRefusal, type SiteCall } from './types'
import { jsonWire, toWire, type Wire } from './wire'

export { editionGlobals } from './edition'
export { makeToken } from './sessions'
export { failureWire, jsonWire } from './wire'

/** What one site remembers; it outlives a change of the files that answer. */
export interface Memory {
  company: Company
  states: Map<string, unknown>
  rules: Record<string, unknown>
  settings: Record<string, unknown>
  emit: SiteCall['emit']
  /** Where rules and settings came from. */
  table?: Table
}

export interface Request {
  method: string
  url: URL
  headers: IncomingHttpHeaders
  bytes: Buffer
}
/** How it goes out, the body that came in as the app meant it, and who asked. */
export interface Answered extends Wire {
  body?: unknown
  memberId?: string
}

const loaders = import.meta.glob<SiteModule>([
  '/src/**/site/*.ts',
  '/packages/**/site/*.ts',
  '/sign-on/**/site/*.ts',
  '/local/site/answers/*.ts',
  '!/**/*.test.ts',
])
async function loadModules(): Promise<SiteModules> {
  const modules: SiteModules = {}
  await Promise.all(
    Object.entries(loaders).map(async ([file, load]) => {
      try {
        modules[file] = await load()
      } catch (error) {
        // Somebody may just be writing it; the others go on.
        console.error(`The local site goes on without ${file}:`, error)
      }
    }),
  )
  return modules
}
// Plain Node loads this through a runner that is gone afterwards, so everything is taken in at once.
const table = makeTable(await loadModules())

export function makeMemory(emit: Memory['emit']): Memory {
  beginClock()
  const memory: Memory = { company: makeCompany(), states: new Map(), rules: {}, settings: {}, emit }
  takeUp(memory)
  return memory
}

/** A record with all that is in it; texts stay those of the language that asks. */
const copy = <T>(value: T): T => {
  if (typeof value !== 'object' || value === null) return value
  const own = Object.entries(Object.getOwnPropertyDescriptors(value)).map(([key, one]) => [
    key,
    'value' in one ? { ...one, value: copy(one.value as unknown) } : one,
  ])
  return Object.defineProperties(Array.isArray(value) ? [] : {}, Object.fromEntries(own) as PropertyDescriptorMap) as T
}

/** Copies the rules and settings, at first and after the files have changed. */
function takeUp(memory: Memory): void {
  if (memory.table === table) return
  memory.table = table
  for (const name of ['rules', 'settings'] as const) Object.assign(memory[name], copy(table[name]))
}

export function stateOf<T>({ states, company }: Memory, name: string, make: (company: Company) => T): T {
  if (!states.has(name)) states.set(name, make(company))
  return states.get(name) as T
}
export const endedTokens = (memory: Memory): Set<string> => stateOf(memory, 'endedTokens', () => new Set<string>())

const languages: Record<string, Language> = { en: 'en', 'zh-cn': 'zh_cn' }
/** Event streams and pictures don't say it: the member's last word counts. */
function languageOf(memory: Memory, told = '', member?: Member): Language {
  const spoken = stateOf(memory, 'languages', () => new Map<string | undefined, Language>())
  if (languages[told]) spoken.set(member?.id, languages[told])
  return spoken.get(member?.id) ?? 'zh_cn'
}

/** Whether a request is the back-end's; everything else is the app's own file. */
export const isAnswered = (method: string, path: string): boolean =>
  /^\/(api|gwapi|davinci|oauth|files)\//.test(path) || Boolean(table.find(method, path.slice(1)))

/** Answers one request; what goes wrong becomes the failure that the app would get. */
export async function answer(memory: Memory, { method, url, headers, bytes }: Request): Promise<Answered> {
  takeUp(memory)
  const path = url.pathname.slice(1)
  const found = table.find(method, path)
  if (!found) return jsonWire({ errorCode: 404, message: `the local site has no answer for ${method} ${path}` }, 404)
  const query = toRecord(url.searchParams)
  const { company, rules, settings, emit } = memory
  const member = memberOf(company, endedTokens(memory), tokenOf(headers, query))
  const asked: { body?: unknown; memberId?: string } = { memberId: member?.id }
  try {
    const body = (asked.body = await readBody(bytes, headers['content-type']))
    if (!member && !isOpen(found.answer))
      return { ...jsonWire({ errorCode: 401, message: 'signed out, or the token has expired' }, 401), ...asked }
    const language = languageOf(memory, headers['accept-language'], member)
    const call: GuestCall = {
      company,
      member,
      method,
      path,
      params: found.params,
      query,
      body,
      headers: headers as Record<string, string>,
      root: url.origin,
      language,
      rules,
      settings,
      emit,
      state: (name, make) => stateOf(memory, name, make),
    }
    return { ...(await inLanguage(language, async () => toWire(await found.answer(call as SiteCall)))), ...asked }
  } catch (error) {
    if (isRefusal(error))
      return {
        ...jsonWire({ errorCode: error.errorCode, message: error.message, ...error.more }, error.status),
        ...asked,
      }
    console.error(`${method} ${path}:`, error)
    return { ...jsonWire({ errorCode: 500, message: String(error) }, 500), ...asked }
  }
}

/** Who may connect to a namespace, and the area's own hands for the connection. */
export function admit(
  memory: Memory,
  namespace: string,
  query: Record<string, string>,
): { member: Member; serve: (socket: Socket) => void } | undefined {
  const { company, emit } = memory
  const member = memberOf(company, endedTokens(memory), query.token)
  const serve = table.sockets[namespace]
  return (
    member &&
    serve && {
      member,
      serve: (socket) =>
        serve(socket, {
          company,
          member,
          query,
          emit,
          rules: memory.rules,
          state: (name, make) => stateOf(memory, name, make),
        }),
    }
  )
}
