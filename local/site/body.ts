/*
 * Turns the bytes of a request into the record that the answers read. readBytes gathers them,
 * parse picks the reading by content type, and readBody then opens an enciphered body if there is
 * one.
 */
import type { IncomingMessage } from 'node:http'
import { decipher } from './sessions'

/** A file sent in a form. */
export interface SentFile {
  name: string
  type: string
  bytes: Buffer
}

export async function readBytes(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  for await (const part of request) parts.push(part as Buffer)
  return Buffer.concat(parts)
}

/** Names given several times are joined by commas. */
export function toRecord(fields: URLSearchParams): Record<string, string> {
  const record: Record<string, string> = {}
  for (const [name, value] of fields) record[name] = name in record ? `${record[name]},${value}` : value
  return record
}

async function fromMultipart(bytes: Buffer, type: string): Promise<Record<string, unknown>> {
  // Response does the splitting, so type must be the whole header with its boundary. A name given
  // several times keeps its last value here, unlike in toRecord.
  const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } }).formData()
  const record: Record<string, unknown> = {}
  for (const [name, value] of form) {
    record[name] =
      typeof value === 'string'
        ? value
        : ({ name: value.name, type: value.type, bytes: Buffer.from(await value.arrayBuffer()) } satisfies SentFile)
  }
  return record
}

async function parse(bytes: Buffer, type: string): Promise<unknown> {
  // Must come first, as JSON.parse would throw on an empty text.
  if (!bytes.length) return undefined
  if (type.startsWith('multipart/form-data')) return fromMultipart(bytes, type)
  const text = bytes.toString('utf8')
  if (type.startsWith('application/x-www-form-urlencoded')) return toRecord(new URLSearchParams(text))
  return type.includes('json') ? JSON.parse(text) : text
}

/** The record that the app handed to its request, whatever form it travelled in. */
export async function readBody(bytes: Buffer, type = ''): Promise<unknown> {
  const body = (await parse(bytes, type)) as { encrypt?: unknown; data?: unknown } | undefined
  // Forms deliver 'true' as text and JSON as a boolean, so both are compared as strings. The
  // deciphered fields are spread last and win over the encrypt mark.
  if (String(body?.encrypt) === 'true' && typeof body?.data === 'string')
    return { encrypt: true, ...JSON.parse(decipher(body.data)) }
  return body
}
