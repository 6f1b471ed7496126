import { tokenForms } from '@/common/identity/tokenForms'

export interface SignOnAnswer {
  token_type: string
  access_token: string
  expires_in: number
  userid: string
  company_name?: string
  company_domain?: string
  state?: string
}

export interface Refusal {
  errorCode?: number | string
  message?: string
}

interface Options {
  headers?: Record<string, string>
  timeout?: number
  /** Says nothing of an earlier sign-in: the answer is about whoever the address names. */
  asGuest?: boolean
}

/** The token of an earlier sign-in on this device. */
export const storedToken = (): string => tokenForms.read()?.accessToken ?? ''

/** Resolves with the parsed body, and rejects with the one of a refusal; with an `Error` where nobody has answered for the service. */
export async function signOnRequest<T>(
  method: 'GET' | 'POST',
  address: string,
  { headers = {}, timeout = 30_000, asGuest }: Options = {},
): Promise<T> {
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort(), timeout)
  const token =
    asGuest || Object.keys(headers).some((name) => name.toLowerCase() === 'authorization') ? '' : storedToken()
  try {
    const answer = await fetch(address, {
      method,
      signal: controller.signal,
      headers: { ...headers, ...(token && { authorization: `Bearer__${token}` }) },
    })
    const text = await answer.text()
    const body = text ? (JSON.parse(text) as T) : ('' as T)
    if (answer.status >= 500 && !(body as Refusal).errorCode) throw new Error(`status ${answer.status}`)
    if (answer.status !== 200) throw body
    return body
  } finally {
    clearTimeout(timer)
  }
}
