import { currentLanguage, inLanguage } from './texts'
import { Reply } from './types'

/** An answer as it goes out. */
export interface Wire {
  status: number
  headers: Record<string, string>
  /** An iterable is an event stream. */
  content: string | Buffer | AsyncIterable<string>
}

const isStream = (result: unknown): result is AsyncIterable<unknown> =>
  typeof result === 'object' && result !== null && Symbol.asyncIterator in result

/** The first event is waited for, so that a refusal before it still goes out as a plain failure. */
async function streamOf(result: AsyncIterable<unknown>): Promise<AsyncIterable<string>> {
  const language = currentLanguage()
  const iterator = result[Symbol.asyncIterator]()
  let event = await iterator.next()
  return (async function* () {
    try {
      while (!event.done) {
        yield `data: ${JSON.stringify(event.value)}\n\n`
        event = await inLanguage(language, () => iterator.next())
      }
    } finally {
      await iterator.return?.()
    }
  })()
}

export const jsonWire = (value: unknown, status = 200): Wire => ({
  status,
  headers: { 'content-type': 'application/json; charset=utf-8' },
  content: JSON.stringify(value),
})

/** A service that breaks down says so in words of its own, or a gateway before it does, with a page. */
export function failureWire(status: number, body?: unknown): Wire {
  if (body !== undefined || status < 500) return jsonWire(body ?? {}, status)
  if (status === 500) return jsonWire({ errorCode: 900000, message: 'Internal Server Error' }, status)
  return {
    status,
    headers: { 'content-type': 'text/html' },
    content: `<html><head><title>${status}</title></head><body><center>nginx</center></body></html>`,
  }
}

export async function toWire(result: unknown): Promise<Wire> {
  if (result instanceof Reply) return { status: result.status, headers: result.headers, content: result.body }
  if (isStream(result))
    return {
      status: 200,
      headers: { 'content-type': 'text/event-stream; charset=utf-8' },
      content: await streamOf(result),
    }
  if (result === undefined) return { status: 200, headers: {}, content: '' }
  if (typeof result === 'string')
    return { status: 200, headers: { 'content-type': 'text/plain; charset=utf-8' }, content: result }
  return jsonWire(result)
}
