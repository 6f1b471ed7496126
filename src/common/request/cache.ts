import { onSessionChange } from '@/common/identity/forget'
import { keepStored, readStored } from '@/common/stored'
import { resolveAddress } from './address'
import { RequestFailure } from './failure'
import { authorization, chosenLanguage } from './headers'
import type { CacheConfig, HttpRequest, HttpResponse } from './http.types'
import { SLOW } from './silent'

interface StoreOptions {
  store?: CacheConfig['isStorage']
  expires?: number
}
interface Entry {
  until: number
  text?: string
  body?: unknown
}
interface Waiting {
  resolve: (body: unknown) => void
  reject: (failure: unknown) => void
}

const PREFIX = 'mrlStore:'

/** Answers with their lifetimes, and who waits for a request that is on its way. */
export class RequestCacheStorage {
  private readonly own = new Map<string, Entry>()
  private readonly pending = new Map<string, Waiting[]>()

  getCacheKey({
    url,
    method,
    data,
    skey = '',
  }: {
    url: string
    method: string
    data?: unknown
    skey?: string
  }): string {
    return JSON.stringify([url, method, data ?? {}, skey])
  }

  get(key: string, { store }: StoreOptions = {}): unknown {
    const entry = store === 'localStorage' ? this.read(PREFIX + key) : this.own.get(key)
    if (!entry || entry.until <= Date.now()) return undefined
    // Everybody gets a copy of their own: callers complete the records they were given.
    return entry.text === undefined ? entry.body : JSON.parse(entry.text)
  }

  set(key: string, body: unknown, { store, expires = 0 }: StoreOptions = {}): void {
    this.dropExpired()
    const until = Date.now() + expires * 1000
    const text = textOf(body)
    if (store !== 'localStorage') this.own.set(key, text === undefined ? { until, body } : { until, text })
    else if (text !== undefined) keepStored(PREFIX + key, { until, text })
  }

  checkPendingRequire(key: string): boolean {
    return this.pending.has(key)
  }

  setPendingRequire(key: string, isPending: boolean): void {
    if (isPending) this.pending.set(key, [])
    else this.pending.delete(key)
  }

  pushRepeatRequest(key: string): Promise<unknown> {
    return new Promise((resolve, reject) => this.pending.get(key)?.push({ resolve, reject }))
  }

  resolvePendingRequire(key: string, _options: StoreOptions, body: unknown): void {
    const text = textOf(body)
    this.settle(key, ({ resolve }) => resolve(text === undefined ? body : JSON.parse(text)))
  }

  rejectPendingRequire(key: string, failure: unknown): void {
    this.settle(key, ({ reject }) => reject(failure))
  }

  clearAll(): void {
    this.own.clear()
    for (const name of this.storedNames()) localStorage.removeItem(name)
  }

  private settle(key: string, tell: (waiting: Waiting) => void): void {
    const all = this.pending.get(key) ?? []
    this.pending.delete(key)
    all.forEach(tell)
  }

  private storedNames = () => Object.keys(localStorage).filter((name) => name.startsWith(PREFIX))

  private dropExpired(): void {
    const now = Date.now()
    for (const [key, { until }] of this.own) if (until <= now) this.own.delete(key)
    for (const name of this.storedNames()) if ((this.read(name)?.until ?? 0) <= now) localStorage.removeItem(name)
  }

  /** A damaged entry is dropped with the expired ones. */
  private read = (name: string) => readStored<Entry | undefined>(name, undefined)
}

/** Nothing for what JSON doesn't hold. */
function textOf(body: unknown): string | undefined {
  return body instanceof Blob || body instanceof ArrayBuffer ? undefined : JSON.stringify(body)
}

declare global {
  interface Window {
    mrlCacheStorage?: RequestCacheStorage
  }
}
/** One for all bundles that run in the page. */
export const cacheStorage = (window.mrlCacheStorage ??= new RequestCacheStorage())
export const clearAll = (): void => cacheStorage.clearAll()
onSessionChange(clearAll)

/** Short and one-way: the token doesn't belong into a key on the phone. */
const digest = (text: string) =>
  Array.from(text)
    .reduce((sum, char) => (Math.imul(sum, 31) + char.charCodeAt(0)) | 0, 7)
    .toString(36)

function keyOf({ url, baseURL, method = 'GET', params, body, cacheConfig }: HttpRequest): string {
  const { _, ...asked } = { ...params } as Record<string, unknown>
  // Answers belong to who asked, and their texts to the language.
  const own = `${digest(authorization())}${chosenLanguage()}`
  return cacheStorage.getCacheKey({
    url: resolveAddress(url, baseURL),
    method,
    data: body === undefined ? asked : [asked, body],
    skey: `${own}|${cacheConfig?.skey ?? ''}`,
  })
}

/** The newest request for each key that is on its way. A slow one is no longer joined: whoever tries again would hang with it. */
const newest = new Map<string, { since: number }>()

const success = <T>(body: T): HttpResponse<T> => ({ status: 200, statusText: 'ok', headers: {}, body, data: body })

/** Answers from the cache, joins an identical request on its way, or sends. */
export async function throughCache<T>(
  request: HttpRequest,
  send: () => Promise<HttpResponse<T>>,
): Promise<HttpResponse<T>> {
  const { isCache, isStorage: store, isExpires: expires } = request.cacheConfig ?? {}
  if (!isCache) return send()
  const key = keyOf(request)
  const options = { store, expires }
  const kept = cacheStorage.get(key, options)
  if (kept !== undefined) {
    console.debug('answered from the cache:', request.url.split('?')[0])
    return success(kept as T)
  }
  const isPending = cacheStorage.checkPendingRequire(key)
  if (isPending && Date.now() - (newest.get(key)?.since ?? Date.now()) < SLOW) {
    try {
      return success((await cacheStorage.pushRepeatRequest(key)) as T)
    } catch (failure) {
      // Whoever sent it has left the page: ask again for those who stayed.
      if (failure instanceof RequestFailure && failure.isAborted) return throughCache(request, send)
      throw failure
    }
  }
  const own = { since: Date.now() }
  newest.set(key, own)
  if (!isPending) cacheStorage.setPendingRequire(key, true)
  try {
    const answer = await send()
    // After a change of member the answer is nobody's.
    if (answer.status === 200 && key === keyOf(request)) cacheStorage.set(key, answer.body, options)
    cacheStorage.resolvePendingRequire(key, options, answer.body)
    return answer
  } catch (failure) {
    // Who has joined waits on for the one that left later.
    if (newest.get(key) === own) cacheStorage.rejectPendingRequire(key, failure)
    throw failure
  } finally {
    if (newest.get(key) === own) newest.delete(key)
  }
}
