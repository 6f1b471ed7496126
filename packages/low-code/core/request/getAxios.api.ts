import type { Method } from '@/common/request/http.types'
import type { PaasReply } from '@/contracts/lowCode'
import { isFailed } from './failures'
import { askPaas, type PaasRequest } from './paas.api'

type Options = Omit<PaasRequest, 'url' | 'method' | 'body'> & {
  data?: unknown
  /** The whole response in place of its body. */
  returnAllResponse?: boolean
}

/** The request client in the form in which page scripts and outer components know it. */
export function getAxios(outerPageId?: string, onSent?: (answer: PaasReply) => void) {
  const request = async ({ data, returnAllResponse, ...options }: Options & { url: string; method?: string }) => {
    const response = await askPaas({
      outerPageId,
      ...options,
      method: (options.method?.toUpperCase() ?? 'GET') as Method,
      body: data,
    })
    if (options.method && options.method.toUpperCase() !== 'GET' && !isFailed(response.body)) onSent?.(response.body)
    return returnAllResponse ? response : response.body
  }
  const bare = (method: Method) => (url: string, options?: Options) => request({ ...options, url, method })
  const withBody = (method: Method) => (url: string, data?: unknown, options?: Options) =>
    request({ ...options, url, method, data })
  return {
    request,
    get: bare('GET'),
    delete: bare('DELETE'),
    post: withBody('POST'),
    put: withBody('PUT'),
    patch: withBody('PATCH'),
  }
}
