import type { HttpRequest, SentRequest } from './http.types'

export interface Sending extends SentRequest, Pick<HttpRequest, 'signal' | 'onUploadProgress'> {
  /** Milliseconds; 0 for no limit. */
  timeout: number
  responseType: 'text' | 'blob' | 'arraybuffer'
  /** Called while the answer comes in. */
  onSign?: () => void
}

export interface Answer {
  status: number
  statusText?: string
  headers?: Record<string, string>
  /** As it came: text is parsed later. */
  body?: unknown
}

/** Resolves with whatever the server answers, failures included, and rejects without an answer. */
export type Transport = (sending: Sending) => Promise<Answer>

/** Each line is "name: value"; a name that stands several times has its values joined already. */
const readHeaders = (lines: string) =>
  Object.fromEntries(
    lines
      .trim()
      .split(/\r?\n/)
      .filter(Boolean)
      .map((line) => {
        const colon = line.indexOf(':')
        return [line.slice(0, colon).trim().toLowerCase(), line.slice(colon + 1).trim()]
      }),
  )

/** The browser's own, as it tells how far an upload is, which `fetch` does not. */
const sendInBrowser: Transport = ({
  url,
  method,
  headers,
  body,
  timeout,
  signal,
  responseType,
  onUploadProgress,
  onSign,
}) =>
  new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    const drop = () => request.abort()
    const end = () => signal?.removeEventListener('abort', drop)
    const fail = (why: string) => () => {
      end()
      reject(new Error(why))
    }
    request.open(method, url)
    Object.assign(request, { timeout, responseType })
    for (const [name, value] of Object.entries({ Accept: 'application/json, text/plain, */*', ...headers }))
      request.setRequestHeader(name, value)
    request.onload = () => {
      end()
      const { status, statusText, response } = request
      resolve({ status, statusText, headers: readHeaders(request.getAllResponseHeaders()), body: response as unknown })
    }
    request.onprogress = () => onSign?.()
    request.onerror = fail('the connection broke')
    request.ontimeout = fail(`nothing came in ${timeout} ms`)
    request.onabort = fail('dropped')
    // Listening makes a browser ask other hosts whether they agree, so only whoever wants to know does.
    if (onUploadProgress)
      request.upload.onprogress = ({ loaded, total, lengthComputable }) =>
        onUploadProgress({ loaded, total: lengthComputable ? total : undefined })
    if (signal?.aborted) return fail('dropped')()
    signal?.addEventListener('abort', drop)
    request.send(body as XMLHttpRequestBodyInit | undefined)
  })

let transport = sendInBrowser
export const send: Transport = (sending) => transport(sending)

/**
 * For unit tests; without an argument the real one is back. The answer's body may be a record:
 * `setTransport(async ({ url }) => ({ status: 200, body: { items: [], recordCount: 0 } }))`
 */
export function setTransport(own: Transport = sendInBrowser): void {
  transport = own
}
