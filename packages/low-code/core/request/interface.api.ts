import { idPath } from '@/common/api/paths'
import type { HttpRequest, HttpResponse, Method } from '@/common/request/http.types'
import type { ApiInfo, PaasReply, ParamConfigItem, ParamsConfig } from '@/contracts/lowCode'
import type { Dialect } from '../dialect'
import { NO_VALUE } from '../lists/query'
import { dialectOf } from '../openPages'
import { queryValue } from '../menuId'
import { buildParamValues, fillUndefined, isBlank } from '../values/params'
import { isRecord, type ValueContext } from '../values/paths'
import { listOf } from '../values/storedList'
import { askPaas, askReply, paasApiBase } from './paas.api'

/** Type 1 and 2: the path is used as it is written. */
export const isDirect = ({ type }: Pick<ApiInfo, 'type'>): boolean => type === 1 || type === 2
const isWeb = (clientType: number | null | undefined, dialect = dialectOf(undefined)) =>
  dialect.browsers.includes(clientType)
const isPortal = () => queryValue('useType') === 'portal'
const bare = (path: string) => path.replace(/^\/+/, '')

function serviceOf({ reqUri, clientType, version }: ApiInfo, dialect: Dialect): string {
  if (dialect.hasWorkflow && reqUri.startsWith('/workflow')) return 'workflow'
  if (isPortal()) return isWeb(clientType, dialect) ? 'saas-stu/web/latest' : 'saas-stu/app/1'
  return version ? `saas-stu/app/${version}` : 'saas'
}

/** Where an interface is reached. A path never leaves the site, whoever wrote it. */
export function getInterfaceUrl(api: ApiInfo, dialect = dialectOf(undefined)): { url: string; baseUrl: string } {
  const path = bare(api.reqUri)
  if (!isDirect(api)) return { url: `/${serviceOf(api, dialect)}/${path}`, baseUrl: paasApiBase }
  if (dialect.isFromRoot || path.includes('api/v1')) return { url: `/${path}`, baseUrl: '' }
  if (/(web|app)-biz\//.test(path)) return { url: `/saas-stu/${path}`, baseUrl: paasApiBase }
  return { url: path.includes('mgr-biz/') ? `/saas/${path}` : `/${path}`, baseUrl: paasApiBase }
}

export interface InterfaceCall extends Omit<ValueContext, 'data'> {
  apiInfo: ApiInfo
  paramsConfig?: ParamsConfig
  outerPageId?: string
}
export interface CallOptions {
  /** In place of the body that the parameters give. */
  replaceData?: object
  /** Laid over the body. */
  assignData?: object
  responseType?: 'blob' | 'arraybuffer'
  noPopupMessage?: boolean
}

/** Lists are asked for with what is known; everything else gets null for what is missing. */
function settled(values: Record<string, unknown>, isPaged: boolean, dialect: Dialect): Record<string, unknown> {
  if (!isPaged) return dialect.hasNothings ? fillUndefined(values) : values
  const isLeftOut = (value: unknown) =>
    isBlank(value) || (!dialect.hasEmptyLists && Array.isArray(value) && !value.length)
  return Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => !isLeftOut(value))
      .map(([name, value]) => [name, dialect.hasEmptyLists && value === NO_VALUE ? null : value]),
  )
}
const isZero = ({ assignType, rightValue }: ParamConfigItem) => assignType === 1 && !rightValue

function requestOf(call: InterfaceCall, options: CallOptions): HttpRequest {
  const { apiInfo, paramsConfig = {}, pagination, partVariable, ...page } = call
  const isPaged = Boolean(pagination?.current)
  const dialect = dialectOf(call.outerPageId)
  // In a copy: what is left in the caller's item would blank fields at its next call.
  const item = isPaged && isRecord(partVariable) ? { ...partVariable, tablePagination: pagination } : partVariable
  const context: ValueContext = { ...page, pagination, partVariable: item, data: {} }
  const values = (items?: ParamConfigItem[] | string) =>
    buildParamValues(
      listOf(items).filter((item) => isPaged || dialect.hasNothings || !isZero(item)),
      context,
    )

  const { url, baseUrl } = getInterfaceUrl(apiInfo, dialect)
  const address = Object.entries(values(paramsConfig.params)).reduce(
    // The author may leave one out.
    (path, [code, value]) => path.replace(`{${code}}`, () => (isBlank(value) ? '' : idPath(value))),
    url,
  )
  const query = settled(values(paramsConfig.query), isPaged, dialect)
  const built = options.replaceData ?? {
    ...settled(values(paramsConfig.body), isPaged, dialect),
    ...options.assignData,
  }
  const method = (apiInfo.reqMethod?.toUpperCase() ?? 'GET') as Method
  return {
    url: address,
    baseURL: baseUrl,
    method,
    params: query,
    body: method === 'GET' ? undefined : (apiInfo.postData ?? built),
    emulateJSON: Boolean(apiInfo.postData) || apiInfo.reqBodyType === 'form',
    headers: Object.fromEntries(
      Object.entries(values(paramsConfig.header)).map(([name, value]) => [name, String(value ?? '')]),
    ),
    dataType: options.responseType,
  }
}

/** Calls an interface that the page's author has bound, with the whole response; it rejects when there is no answer. */
export const requestWhole = (call: InterfaceCall, options: CallOptions = {}): Promise<HttpResponse<PaasReply>> =>
  askPaas({
    ...requestOf(call, options),
    outerPageId: call.outerPageId,
    noPopupMessage: options.noPopupMessage,
    isOutside: isDirect(call.apiInfo),
  })
export const requestInterface = async <T = unknown>(
  call: InterfaceCall,
  options?: CallOptions,
): Promise<PaasReply<T>> => ((await requestWhole(call, options)).body ?? {}) as PaasReply<T>

interface ServiceCall {
  data?: unknown
  outerPageId?: string
  query?: object
  clientType?: number | null
  version?: string
}
const failed = { code: 1, message: '接口异常' }
/** Browsers in a portal ask a service of their own, whatever the version. */
function calledService({ clientType, version }: ServiceCall, ofBrowsers: string): string {
  if (isPortal() && isWeb(clientType)) return ofBrowsers
  return version ? `saas-stu/app/${version}` : isPortal() ? 'saas-stu/app' : 'saas'
}

/** Answers a failure as a reply, never by rejecting. */
export function requestLogicFlow({
  method = 'POST',
  path,
  data,
  query,
  outerPageId,
  ...call
}: ServiceCall & { method?: string; path: string }): Promise<PaasReply> {
  return askReply({
    url: `${calledService(call, 'saas-stu/web/latest')}/${bare(path)}`,
    method: method.toUpperCase() as Method,
    body: data,
    params: query,
    outerPageId,
  }).catch(() => failed)
}

/** Answers as `requestLogicFlow` does. No page asks for it yet. */
export function sendNotice({ data, query, outerPageId, ...call }: ServiceCall): Promise<PaasReply> {
  const service = calledService(call, 'saas-stu')
  const path = service === 'saas' ? 'notice/send' : 'noticeStu/send'
  return askReply({ url: `${service}/${path}`, method: 'POST', body: data, params: query, outerPageId }).catch(
    () => failed,
  )
}
