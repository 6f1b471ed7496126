import type { Method } from '@/common/request/http.types'
import { urlRoot } from '@/common/settings/site'
import type { PaasReply } from '@/contracts/lowCode'
import { pagesInFront } from '../openPages'
import { isFailed } from './failures'
import { askPaas, type PaasRequest } from './paas.api'

type Options = Omit<PaasRequest, 'url' | 'method' | 'body' | 'dataType'> & {
  data?: unknown
  responseType?: PaasRequest['dataType'] | 'json'
  /** The whole response in place of its body. */
  returnAllResponse?: boolean
  /** "saas": a service outside the platform. Those read forms, unless the caller names another type. */
  requestFrom?: string
}

/** The request client in the form in which page scripts and outer components know it. Without a page it asks for the one in front. */
export function getAxios(outerPageId?: string, onSent?: (answer: PaasReply) => void) {
  const request = async ({
    data,
    responseType,
    returnAllResponse,
    requestFrom,
    ...options
  }: Options & { url: string; method?: string }) => {
    const response = await askPaas({
      outerPageId: outerPageId ?? pagesInFront().pop()?.pageId,
      ...options,
      ...(requestFrom === 'saas' && {
        baseURL: urlRoot,
        isOutside: true,
        emulateJSON: !options.headers?.['Content-Type'],
      }),
      method: (options.method?.toUpperCase() ?? 'GET') as Method,
      body: data,
      dataType: responseType === 'json' ? undefined : responseType,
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
