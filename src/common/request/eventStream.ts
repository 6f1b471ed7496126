import { createParser, type EventSourceMessage } from 'eventsource-parser'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { addQuery, isOwnSite, resolveAddress } from './address'
import { encodeBody, FORM_TYPE, JSON_TYPE } from './body'
import { tellRefusedToken } from './expired'
import { RequestFailure } from './failure'
import { siteHeaders } from './headers'
import type { ErrorBody } from './http.types'
import { parseJson } from './json'

/** One event; ids of many digits are text. */
export interface StreamRecord<D = Record<string, unknown>> {
  /** 200 for a piece of the answer, else an error code. */
  code?: number | string
  /** "error": the event tells of a failure. */
  event?: 'error'
  msg?: string
  message?: string
  errorCode?: number | string
  data?: D
}

export interface StreamOptions<T> {
  url: string
  method: string
  params?: object
  onMessage: (record: T) => void
  /** Without an argument when the stream has ended or was stopped; with a failure when it broke, or an event could not be read. */
  onErrorOrClose: (failure?: unknown) => void
  /** The body as form fields. */
  encode?: boolean
}

/** Streams an answer, without a second try; aborting what it returns stops it. It goes on while the page is hidden. */
export function fetchEvent<T = StreamRecord>(options: StreamOptions<T>): AbortController {
  const handle = new AbortController()
  follow(options, handle.signal).then(
    () => options.onErrorOrClose(),
    (failure: unknown) => {
      if (handle.signal.aborted) options.onErrorOrClose()
      else options.onErrorOrClose(failure)
    },
  )
  return handle
}

async function follow<T>(options: StreamOptions<T>, signal: AbortSignal): Promise<void> {
  const answer = await open(options, signal)
  if (answer.status === 422) {
    const { body } = await failureOf(answer)
    options.onMessage({ ...body, event: 'error', code: body.errorCode } as T)
    return
  }
  if (!answer.ok || !answer.body) throw await failureOf(answer)
  const parser = createParser({ onEvent: (event) => tell(event, options) })
  const decoder = new TextDecoder()
  const reader = answer.body.getReader()
  for (let piece = await reader.read(); !piece.done && !signal.aborted; piece = await reader.read())
    parser.feed(decoder.decode(piece.value, { stream: true }))
}

async function open<T>(
  { url, method, params = {}, encode = false }: StreamOptions<T>,
  signal: AbortSignal,
): Promise<Response> {
  const address = resolveAddress(url)
  const headers: Record<string, string> = { 'Content-Type': encode ? FORM_TYPE : JSON_TYPE }
  if (isOwnSite(address))
    Object.assign(headers, await siteHeaders({ companyName: useSysStore().settingData.organization?.name }), {
      Version: window._version_ ?? '',
    })
  // Browsers send no body with GET.
  const answer =
    method.toUpperCase() === 'GET'
      ? await fetch(addQuery(address, params), { method, headers, signal })
      : await fetch(address, { method, headers, signal, body: (await encodeBody(params, encode)) as string })
  if (answer.status === 401) tellRefusedToken(headers.Authorization)
  return answer
}

function tell<T>({ data, event }: EventSourceMessage, { onMessage, onErrorOrClose }: StreamOptions<T>): void {
  console.debug('event', event, data)
  try {
    const record = parseJson<T & object>(data || '{}')
    onMessage(event === 'error' ? { ...record, event: 'error' } : record)
  } catch (error) {
    onErrorOrClose(error)
  }
}

async function failureOf(answer: Response): Promise<RequestFailure> {
  const text = await answer.text()
  let body: ErrorBody = {}
  try {
    body = parseJson<ErrorBody>(text)
  } catch {
    body = {} // A gateway's own page says nothing to the member.
  }
  return new RequestFailure(answer.status, body, `${answer.status} ${answer.url.split('?')[0]}`)
}
