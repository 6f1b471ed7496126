import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { serveApp } from './app'
import { readBytes } from './body'
import { asksByItself } from './byItself'
import type { Company } from './company'
import { answerLate, type Failure, forOthers, makeFailures, send } from './send'
import type { SiteOptions } from './serving'
import type { AuthToken } from './sessions'
import { serveSockets } from './sockets'

export interface LoggedRequest {
  method: string
  /** Without leading "/" and without query. */
  path: string
  query: Record<string, string>
  headers: IncomingMessage['headers']
  /** As the app meant it: a record, also when it travelled as a form or enciphered. */
  body: unknown
  range?: string
  /** 0 while it waits for its answer, and when that got lost. */
  status: number
  memberId?: string
}

export interface Site {
  /** Without "/" at the end. */
  url: string
  company: Company
  /** The tenant's rule configurations and settings; a change counts from the next request on. */
  rules: Record<string, unknown>
  settings: Record<string, unknown>
  /** What the app asked the back-end for, oldest first. */
  log: LoggedRequest[]
  /** What the answers remember under a name. */
  state: <T>(name: string, make: (company: Company) => T) => T
  /** A token of that account (or of the first member with that role), without asking for a password; expired with a negative time. */
  signIn: (as: string, expiresIn?: number) => AuthToken
  /** Every answer waits that long. */
  delay: (ms: number) => void
  /** Requests whose "METHOD path" holds the text or fits the pattern fail: with an answer, with one that gets lost after the server took the request, or with none at all. Gives a function that ends it. */
  fail: (pattern: string | RegExp, failure: Failure, times?: number) => () => void
  /** Sends an event to whoever is connected in a namespace, to one member when an id is given. */
  emit: (namespace: string, event: string, data: unknown, memberId?: string) => void
  close: () => Promise<void>
}

export async function startSite(options: SiteOptions): Promise<Site> {
  const { port = 0, host = '127.0.0.1', edition } = options
  const server = createServer((request, response) => {
    handle(request, response).catch((error: unknown) => {
      console.error(`${request.method} ${request.url}:`, error)
      if (!response.headersSent) response.writeHead(500)
      response.end(String(error))
    })
  })
  const lines = new Set<Socket>()
  server.on('connection', (line) => lines.add(line.once('close', () => lines.delete(line))))
  const app = await serveApp(options, server)
  const sockets = serveSockets(edition ? createServer() : server, app.backend, () => memory)
  const memory = (await app.backend()).makeMemory(sockets.emit)
  const failures = makeFailures()
  const log: LoggedRequest[] = []
  let wait = 0

  async function handle(request: IncomingMessage, response: ServerResponse) {
    const method = request.method === 'HEAD' ? 'GET' : (request.method ?? 'GET')
    const url = new URL(request.url ?? '/', `http://${request.headers.host}`)
    if (method === 'OPTIONS') {
      response.writeHead(204, forOthers(request)).end()
      return
    }
    const backend = await app.backend()
    const isAnswered = backend.isAnswered(method, url.pathname)
    // The simulated phone has no network: the request never gets here.
    if (isAnswered && request.headers.cookie?.includes('phone_network=none')) return void request.destroy()
    if (!isAnswered || edition) {
      const globals = edition
        ? { ...edition(), _domain_: `${url.origin}/app/share` }
        : backend.editionGlobals(memory.company, url.origin)
      return app.handle(request, response, url, globals)
    }
    const entry: LoggedRequest = {
      method,
      path: decodeURIComponent(url.pathname.slice(1)),
      query: Object.fromEntries(url.searchParams),
      headers: request.headers,
      body: undefined,
      range: request.headers.range,
      status: 0,
    }
    log.push(entry)
    if (asksByItself(url.pathname, request.headers)) {
      entry.status = 403
      return send(
        request,
        response,
        backend.jsonWire({ errorCode: 403, message: 'asked by a link or an element' }, 403),
      )
    }
    const bytes = await readBytes(request)
    const failure = failures.of(`${method} ${entry.path}`)
    if (wait) await new Promise((done) => setTimeout(done, wait))
    if (failure === 'hang') return
    if (typeof failure === 'object') {
      entry.status = failure.status
      return send(request, response, backend.failureWire(failure.status, failure.body))
    }
    const { body, memberId, ...wire } = await backend.answer(memory, { method, url, headers: request.headers, bytes })
    Object.assign(entry, { body, memberId })
    if (failure === 'lost') return answerLate(response, wire)
    entry.status = wire.status
    return send(request, response, wire)
  }

  await new Promise<void>((done, fail) => server.once('error', fail).listen(port, host, done))
  const backend = await app.backend()
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    company: memory.company,
    rules: memory.rules,
    settings: memory.settings,
    log,
    state: (name, make) => backend.stateOf(memory, name, make),
    signIn(as, expiresIn) {
      const member =
        memory.company.members.find(({ name }) => name === as) ??
        memory.company.members.find(({ roles }) => roles.some((role) => role === as))
      if (!member) throw new Error(`nobody at ${memory.company.name} is called or works as "${as}"`)
      return backend.makeToken(member, expiresIn)
    },
    delay: (ms) => {
      wait = ms
    },
    fail: failures.add,
    emit: memory.emit,
    async close() {
      sockets.close()
      await app.close()
      const closed = new Promise((done) => server.close(done))
      // Held answers and sockets that were just being opened would keep it for ever.
      for (const line of lines) line.destroy()
      await closed
    },
  }
}
