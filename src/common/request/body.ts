import { encodeFields } from './address'

export const JSON_TYPE = 'application/json;charset=UTF-8'
export const FORM_TYPE = 'application/x-www-form-urlencoded; charset=UTF-8'

const isRaw = (body: object) =>
  body instanceof FormData || body instanceof Blob || body instanceof ArrayBuffer || ArrayBuffer.isView(body)

/** A form with files sets its own content type, which holds the boundary. */
export const isUpload = (body: unknown): boolean => typeof body === 'object' && body !== null && isRaw(body)

/** What the server deciphers: {encrypt: true, data: the other fields as JSON, enciphered}. */
async function encipher({ encrypt: _, ...fields }: Record<string, unknown>) {
  const { encrypt } = await import('@/common/platform/cipher')
  return { encrypt: true, data: encrypt(JSON.stringify(fields)) }
}

export async function encodeBody(body: unknown, isForm: boolean, isSecret = false): Promise<unknown> {
  if (typeof body !== 'object' || body === null || isRaw(body)) return body ?? undefined
  const fields =
    isSecret || (body as { encrypt?: unknown }).encrypt === true
      ? await encipher(body as Record<string, unknown>)
      : body
  return isForm ? encodeFields(fields) : JSON.stringify(fields)
}
