import { addQuery, encodeFields } from '@/common/request/address'
import { joinUrl } from '@/common/settings/settings'

export interface CloudRequestOptions {
  /** Milliseconds. */
  timeout?: number
  /** Root of the site; "/" for pages that the site itself serves. */
  url?: string
  headers?: Record<string, string>
  /** "json": a dictionary file, which may lie on a foreign host. */
  type?: 'json'
  /** Names the tenant to the calls that ask for it. */
  companyId?: boolean
  rootOrganizationId?: string
}

export interface CloudRequestFailure extends Error {
  /** 0 without an answer. */
  status: number
}

const NEEDS_COMPANY = /cloud-i18n\/(file\/list\/common|dictionary\/key\/dynamic)/
const TENANT_HEADERS = ['muCompanyNameHeader', 'muCompanyIdHeader']

/** In the page designer the host framework holds the sign-in. */
function hostToken(): string | undefined {
  const host = (window as { mrlQuellor?: { global?: { OAuth?: { token?: { access_token?: string } } } } }).mrlQuellor
  return host?.global?.OAuth?.token?.access_token
}

const failure = (status: number, message: string): CloudRequestFailure => Object.assign(new Error(message), { status })

/** The dictionary service's own request client: low-code pages use it where the app's isn't there. */
export class CloudI18nAjax {
  /** What the host knows of site and tenant, asked at each request: both may change while the app runs. */
  ask?: () => Promise<CloudRequestOptions>

  constructor(
    public config: CloudRequestOptions = {},
    public clientType = 0,
  ) {}

  async request<T>(
    method: 'GET' | 'POST' | 'PUT' | 'DELETE',
    path: string,
    params: Record<string, unknown> = {},
    options: CloudRequestOptions = {},
  ): Promise<T> {
    const {
      timeout = 10_000,
      url = '/',
      headers = {},
      type,
      companyId,
      rootOrganizationId,
    } = { ...this.config, ...(await this.ask?.()), ...options }
    const isForeign = /^https?:/i.test(path)
    const fields =
      companyId && rootOrganizationId && NEEDS_COMPANY.test(path)
        ? { ...params, companyId: rootOrganizationId }
        : params
    const isForm = method === 'POST'
    const address = isForeign ? path : joinUrl(url, joinUrl('api/v1', path))
    const token = isForeign ? undefined : hostToken()
    const sent = Object.entries(headers).filter(([name]) => type !== 'json' || !TENANT_HEADERS.includes(name))

    const stop = new AbortController()
    const timer = setTimeout(() => stop.abort(), timeout)
    try {
      const answer = await fetch(isForm ? address : addQuery(address, fields), {
        method,
        headers: {
          ...(token && { Authorization: `Bearer__${token}` }),
          ...Object.fromEntries(sent),
          ...(isForm && { 'Content-Type': 'application/x-www-form-urlencoded' }),
        },
        body: isForm ? encodeFields(fields) : undefined,
        signal: stop.signal,
      })
      if (answer.status !== 200) throw failure(answer.status, `${answer.status} ${address}`)
      return read(await answer.text()) as T
    } catch (error) {
      throw (error as Partial<CloudRequestFailure>).status === undefined
        ? failure(0, `no answer from ${address}: ${String(error)}`)
        : error
    } finally {
      clearTimeout(timer)
    }
  }

  get<T>(path: string, params?: Record<string, unknown>, options?: CloudRequestOptions) {
    return this.request<T>('GET', path, params, options)
  }
  post<T>(path: string, params?: Record<string, unknown>, options?: CloudRequestOptions) {
    return this.request<T>('POST', path, params, options)
  }
  put<T>(path: string, params?: Record<string, unknown>, options?: CloudRequestOptions) {
    return this.request<T>('PUT', path, params, options)
  }
  delete<T>(path: string, params?: Record<string, unknown>, options?: CloudRequestOptions) {
    return this.request<T>('DELETE', path, params, options)
  }
}

function read(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text // An address comes as bare text.
  }
}
