/*
 * Writes a prepared answer to the HTTP response, or spoils it on request. `send` either streams
 * events as they come or sends a finished body, whole, as a byte range or gzipped. The failures
 * are a list of patterns that requests are matched against, each with a number of uses left.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { gzipSync } from 'node:zlib'
import type { Wire } from './wire'

export type Failure = { status: number; body?: unknown } | 'lost' | 'hang'

/** The failures that a test asked for, the newest first. */
export function makeFailures() {
  let waiting: { pattern: string | RegExp; failure: Failure; left: number }[] = []
  return {
    add(pattern: string | RegExp, failure: Failure, times = Infinity) {
      const entry = { pattern, failure, left: times }
      waiting.unshift(entry)
      // Compares the entry itself, so that taking back one failure leaves another with the same
      // pattern in place.
      return () => {
        waiting = waiting.filter((other) => other !== entry)
      }
    },
    of(request: string): Failure | undefined {
      // A used-up entry stays in the list but is passed over, so an older one that matches applies
      // again.
      const entry = waiting.find(
        ({ pattern, left }) =>
          left > 0 && (typeof pattern === 'string' ? request.includes(pattern) : pattern.test(request)),
      )
      if (entry) entry.left--
      return entry?.failure
    },
  }
}

/** The server took the request, its answer doesn't arrive. A socket that just closes would make the browser ask again. */
export function answerLate(response: ServerResponse, { status }: Wire): void {
  // Two bytes are promised and one is sent before the connection is cut, so the client gets a
  // status but never a complete body.
  response.writeHead(status, { 'content-type': 'application/json', 'content-length': 2 })
  response.write('{', () => response.destroy())
}

/** Which bytes were asked for; undefined when all of them. */
function rangeOf(header: string | undefined, size: number): [from: number, to: number] | 'none' | undefined {
  // Several ranges at once don't match, and then the whole content is sent.
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? []
  if (!first && !last) return undefined
  // Without a first byte the number counts from the end: "bytes=-5" of 100 bytes gives 95 to 99.
  const from = first ? Number(first) : Math.max(0, size - Number(last))
  const to = first && last ? Math.min(Number(last), size - 1) : size - 1
  // Starting at or past the end leaves nothing: "bytes=100-" of 100 bytes compares 100 with 99.
  return from <= to ? [from, to] : 'none'
}

/** Pages of another site, or opened from a file, may ask too. */
export const forOthers = ({ headers }: IncomingMessage): Record<string, string> =>
  headers.origin === undefined
    ? {}
    : {
        'access-control-allow-origin': '*',
        'access-control-allow-headers': headers['access-control-request-headers'] ?? '*',
        'access-control-allow-methods': 'GET, POST, PUT, DELETE',
        'access-control-expose-headers': '*',
      }

export async function send(
  request: IncomingMessage,
  response: ServerResponse,
  { status, headers: own, content }: Wire,
): Promise<void> {
  const headers = { 'cache-control': 'no-store', ...forOthers(request), ...own }
  // A stream has no known length, so it is neither packed nor cut into ranges.
  if (typeof content === 'object' && !Buffer.isBuffer(content)) {
    response.writeHead(status, headers)
    for await (const event of content) {
      if (response.destroyed) break // the app has stopped listening
      response.write(event)
    }
    response.end()
    return
  }
  const bytes = Buffer.from(content)
  const range = Buffer.isBuffer(content) && status === 200 ? rangeOf(request.headers.range, bytes.length) : undefined
  if (range === 'none') {
    response.writeHead(416, { 'content-range': `bytes */${bytes.length}` }).end()
    return
  }
  // Only text is packed and only buffers have ranges, so the two never meet.
  const isPacked =
    typeof content === 'string' && bytes.length > 1000 && String(request.headers['accept-encoding']).includes('gzip')
  // `subarray` leaves out its end, while the last byte of a range belongs to it.
  const part = range ? bytes.subarray(range[0], range[1] + 1) : isPacked ? gzipSync(bytes) : bytes
  // Later entries win: the answer's own headers replace those above, but the length is that of the
  // bytes really sent.
  response.writeHead(range ? 206 : status, {
    ...(isPacked && { 'content-encoding': 'gzip' }),
    ...(Buffer.isBuffer(content) && { 'accept-ranges': 'bytes' }),
    ...(range && { 'content-range': `bytes ${range[0]}-${range[1]}/${bytes.length}` }),
    ...headers,
    'content-length': part.length,
  })
  // HEAD gets the same headers, length included, without the body.
  response.end(request.method === 'HEAD' ? undefined : part)
}
