import type { HttpRequest, SentRequest } from './http.types'

export interface Sending extends SentRequest, Pick<HttpRequest, 'signal' | 'onUploadProgress'> {
  /** Milliseconds; 0 for no limit. */
  timeout: number
  responseType: 'text' | 'blob' | 'arraybuffer'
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

/** The library loads with the first request, so that the first page's controls stand sooner. */
const sendWithAxios: Transport = async ({ url, method, headers, body, ...options }) => {
  const { default: axios } = await import('axios')
  const answer = await axios.request<unknown>({
    ...options, url, method, headers, data: body,
    validateStatus: () => true,
    transformRequest: (data: unknown) => data,
    transformResponse: (data: unknown) => data,
  })
  return { status: answer.status, statusText: answer.statusText, headers: Object.fromEntries(Object.entries(answer.headers).map(([name, value]) => [name, String(value)])), body: answer.data }
}

let transport = sendWithAxios
export const send: Transport = (sending) => transport(sending)

/**
 * For unit tests; without an argument the real one is back. The answer's body may be a record:
 * `setTransport(async ({ url }) => ({ status: 200, body: { items: [], recordCount: 0 } }))`
 */
export function setTransport(own: Transport = sendWithAxios): void {
  transport = own
}
