import { learnTime } from '@/common/clock'
import { markTold } from '@/common/feedback/feedback'
import { memberId } from '@/common/identity/memberId'
import { addQuery, isOwnSite, resolveAddress } from './address'
import { encodeBody, FORM_TYPE, isUpload, JSON_TYPE } from './body'
import { throughCache } from './cache'
import { tellRefusedToken } from './expired'
import { RequestFailure } from './failure'
import { siteHeaders, withDefaults } from './headers'
import type { ErrorBody, HttpRequest, HttpResponse, RequestOptions, SentRequest } from './http.types'
import { parseJson } from './json'
import { isAskedAgain, untilAnswered } from './silent'
import { send, type Answer } from './transport'

export type * from './http.types'
/** Unit tests put their own answers in place of the network with it. */
export { setTransport } from './transport'

const MINUTE = 60_000
/** For messages and logs: a query may hold a token. */
const pathOf = (url: string) => url.split('?')[0]

async function prepare(request: HttpRequest): Promise<SentRequest> {
  const { body, method = 'GET', headers = {} } = request
  const url = addQuery(resolveAddress(request.url, request.baseURL), request.params)
  const ownType = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1] ?? ''
  const isForm = Boolean(request.emulateJSON || request.encode || ownType.includes('form-urlencoded'))
  const [own, sentBody] = await Promise.all([
    isOwnSite(url) ? siteHeaders({ tenantId: request.mucompanyId }) : {},
    encodeBody(body, isForm, request.encrypt),
  ])
  const type: Record<string, string> =
    sentBody === undefined || isUpload(sentBody) ? {} : { 'Content-Type': isForm ? FORM_TYPE : JSON_TYPE }
  const sent = { url, method, headers: withDefaults(headers, { ...own, ...type }), body: sentBody }
  request.before?.(sent)
  return sent
}

function readText(text: string): unknown {
  if (!text) return null
  try {
    return parseJson(text)
  } catch {
    return text // Some services answer a bare text, such as a token.
  }
}

/** A failure's body is always a record, so that callers can read `errorCode`. */
async function readFailure({ status, statusText, body }: Answer, url: string): Promise<RequestFailure> {
  const read =
    body instanceof Blob || body instanceof ArrayBuffer
      ? readText(await new Response(body).text())
      : typeof body === 'string'
        ? readText(body)
        : body
  return new RequestFailure(
    status,
    typeof read === 'object' && read !== null ? (read as ErrorBody) : {},
    `${status} ${statusText ?? ''} ${pathOf(url)}`,
  )
}

async function ask<T>(request: HttpRequest): Promise<HttpResponse<T>> {
  const { dataType, signal, onUploadProgress, timeout = isUpload(request.body) ? 0 : MINUTE } = request
  const sent = await prepare(request).catch((error: unknown) => {
    // Its own code loads late, and may get lost on the way as well. All else is our fault, as a key that is none.
    const isLost = error instanceof TypeError
    if (!isLost) console.error(error)
    throw new RequestFailure(isLost ? 0 : 400, {}, `${pathOf(request.url)} could not be asked: ${String(error)}`)
  })
  // Browsers let a request wait for an identical one on its way, and trying again would be in vain.
  const url =
    sent.method === 'GET' && isOwnSite(sent.url) && isAskedAgain(sent.url)
      ? addQuery(sent.url, { _: Date.now() })
      : sent.url
  const go = (ended?: AbortSignal, onSign?: () => void) =>
    send({ ...sent, url, timeout, signal: ended, onUploadProgress, onSign, responseType: dataType ?? 'text' }).catch(
      (error: unknown) => {
        throw new RequestFailure(0, {}, `no answer from ${pathOf(sent.url)}: ${String(error)}`, ended?.aborted)
      },
    )
  const asker = sent.headers.Authorization && memberId()
  // Only questions may be dropped and asked again; whatever changes something is sent once.
  const answer = await (sent.method === 'GET' ? untilAnswered(sent.url, signal, go) : go(signal))
  // What follows from it would be done in the name of whoever has signed in since.
  if (asker && memberId() && asker !== memberId())
    throw markTold(new RequestFailure(0, {}, `no answer for others from ${pathOf(sent.url)}`))
  const { status, statusText = '', headers = {} } = answer
  if (isOwnSite(sent.url)) learnTime(headers.date)
  if (status < 200 || status >= 300) {
    if (status === 401 && request.useErrorCapture !== false) tellRefusedToken(sent.headers.Authorization)
    throw await readFailure(answer, sent.url)
  }
  const body = (dataType === undefined && typeof answer.body === 'string' ? readText(answer.body) : answer.body) as T
  // The sign-in page of a public Wi-Fi answers everything with "200".
  if (dataType === undefined && typeof body === 'string' && /^\s*<(!doctype|html)/i.test(body))
    throw new RequestFailure(0, {}, `a web page instead of data from ${pathOf(sent.url)}`)
  return { status, statusText, headers, body, data: body }
}

const request = <T>(options: HttpRequest): Promise<HttpResponse<T>> => throughCache(options, () => ask<T>(options))
const bodyOf = async <T>(options: HttpRequest): Promise<T> => (await request<T>(options)).body

/** The only way to the back end. Every failure rejects with `HttpFailure`. */
export const http = {
  /** Resolves with the whole response. */
  request,
  /** These resolve with the parsed body; an empty one is null. */
  get: <T>(url: string, options?: RequestOptions): Promise<T> => bodyOf<T>({ ...options, method: 'GET', url }),
  delete: <T>(url: string, options?: RequestOptions): Promise<T> => bodyOf<T>({ ...options, method: 'DELETE', url }),
  post: <T>(url: string, body?: unknown, options?: RequestOptions): Promise<T> =>
    bodyOf<T>({ ...options, method: 'POST', url, body }),
  put: <T>(url: string, body?: unknown, options?: RequestOptions): Promise<T> =>
    bodyOf<T>({ ...options, method: 'PUT', url, body }),
}
