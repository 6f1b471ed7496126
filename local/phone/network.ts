import { later, type NetworkType, raise } from './device'

/** The site reads it too: elements that load pictures and media can only be cut there. It outlives a restart, as a phone's switch does. */
const COOKIE = 'phone_network'
const read = (): NetworkType =>
  (/(?:^|; )phone_network=(\w+)/.exec(document.cookie)?.[1] as NetworkType | undefined) ?? 'wifi'

let type = read()
export const networkType = (): NetworkType => type

/** The app's own files lie on the phone; everything else needs the network. */
const isData = (address: string | URL): boolean => {
  const { protocol, pathname, host } = new URL(address, location.href)
  if (!/^(https?|wss?):$/.test(protocol)) return false
  return host !== location.host || /^\/(api|gwapi|davinci|oauth|files|scorm)\//.test(pathname)
}
const isCut = (address: string | URL) => type === 'none' && isData(address)

/** What runs when the network goes: each knows how to end itself. */
const running = new Set<() => void>()

function cutFetch(): void {
  const fetchOnline = window.fetch.bind(window)
  window.fetch = async (input, init = {}) => {
    const address = input instanceof Request ? input.url : input
    if (isCut(address)) throw new TypeError('Failed to fetch')
    if (!isData(address)) return fetchOnline(input, init)
    const cut = new AbortController()
    const own = init.signal ?? (input instanceof Request ? input.signal : undefined)
    if (own?.aborted) cut.abort(own.reason)
    own?.addEventListener('abort', () => cut.abort(own.reason))
    const end = () => cut.abort(new TypeError('network error'))
    running.add(end)
    try {
      const response = await fetchOnline(input, { ...init, signal: cut.signal })
      // Streams and transfers still run when their answer begins.
      if (response.status !== 206 && !response.headers.get('content-type')?.includes('event-stream'))
        running.delete(end)
      return response
    } catch (error) {
      running.delete(end)
      throw error
    }
  }
}

function cutXhr(): void {
  const { open, send } = XMLHttpRequest.prototype
  const addresses = new WeakMap<XMLHttpRequest, string | URL>()
  XMLHttpRequest.prototype.open = function (
    this: XMLHttpRequest,
    method: string,
    url: string | URL,
    ...rest: unknown[]
  ) {
    addresses.set(this, url)
    return (open as (...args: unknown[]) => void).call(this, method, url, ...rest)
  }
  XMLHttpRequest.prototype.send = function (body) {
    const address = addresses.get(this) ?? ''
    const fail = () => {
      this.abort()
      this.dispatchEvent(new ProgressEvent('error'))
    }
    if (isCut(address)) return later(fail)
    if (isData(address)) {
      running.add(fail)
      this.addEventListener('loadend', () => running.delete(fail))
    }
    return send.call(this, body)
  }
}

function cutSockets(): void {
  const Online = window.WebSocket
  window.WebSocket = class extends Online {
    constructor(address: string | URL, protocols?: string | string[]) {
      // A port that nobody listens on refuses like a network that is gone.
      super(isCut(address) ? 'ws://127.0.0.1:9' : address, protocols)
      const end = () => this.close()
      if (!isData(address)) return
      running.add(end)
      this.addEventListener('close', () => running.delete(end))
    }
  }
}

export function installNetwork(): void {
  cutFetch()
  cutXhr()
  cutSockets()
  Object.defineProperty(navigator, 'onLine', { get: () => type !== 'none', configurable: true })
}

export function setNetwork(to: NetworkType): void {
  const from = type
  type = to
  document.cookie = `${COOKIE}=${to};path=/;max-age=${to === 'wifi' ? 0 : 86_400}`
  if (from === to) return
  // The app hears of it before what runs breaks off.
  raise(to === 'none' ? 'offline' : 'online')
  if (to === 'none')
    later(() =>
      [...running].forEach((end) => {
        running.delete(end)
        end()
      }),
    )
}
