export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

export interface CacheConfig {
  /** The answer may come from the cache, and an identical request that is on its way is joined. */
  isCache?: boolean
  /** The cache's own store, or the web view's local storage, which outlives a restart. */
  isStorage?: 'mrlStore' | 'localStorage'
  /** Seconds. */
  isExpires?: number
  /** Keeps answers apart that address and parameters would not. */
  skey?: string
}

/** A request as it leaves. */
export interface SentRequest {
  url: string
  method: Method
  headers: Record<string, string>
  body?: unknown
}

export interface RequestOptions {
  /** The query: undefined and null are left out, lists are joined by commas. */
  params?: object
  /** The body as form fields. Both names mean the same. */
  emulateJSON?: boolean
  encode?: boolean
  /** The body is sent enciphered; a body with the field `encrypt` true asks for the same. */
  encrypt?: boolean
  /** False: an expired sign-in is left to the caller instead of ending the session. */
  useErrorCapture?: boolean
  cacheConfig?: CacheConfig
  /** Sees the request just before it leaves and may change it. */
  before?: (request: SentRequest) => void
  /** These stay as they are, whatever the client would set itself. */
  headers?: Record<string, string>
  /** Names another tenant for this one request. */
  mucompanyId?: string
  /** Milliseconds; a minute without it, no limit for uploads. */
  timeout?: number
  /** The root of a service path in place of "api/v1/", such as "gwapi/v1/". */
  baseURL?: string
  /** Read as JSON without it. */
  dataType?: 'text' | 'blob' | 'arraybuffer'
  signal?: AbortSignal
  onUploadProgress?: (progress: { loaded: number; total?: number }) => void
}

export interface HttpRequest extends RequestOptions {
  url: string
  method?: Method
  body?: unknown
}

export interface HttpResponse<T = unknown> {
  status: number
  statusText: string
  headers: Record<string, string>
  body: T
  /** The same as `body`. */
  data: T
}

export interface ErrorBody {
  errorCode?: number | string
  message?: string
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each service adds fields of its own
  [field: string]: any
}

/** What every failed request rejects with. */
export interface HttpFailure {
  /** 0 without an answer. */
  status: number
  body: ErrorBody
  /** The same as `body`. */
  data: ErrorBody
}
