import { tellRefusedToken } from '@/common/request/expired'
import { authorization } from '@/common/request/headers'
import { http } from '@/common/request/http'
import type { HttpRequest, HttpResponse } from '@/common/request/http.types'
import { isOwnSite, resolveAddress } from '@/common/request/address'
import { lowCodeHost } from '@/common/settings/lowCodeHost'
import type { PaasReply } from '@/contracts/lowCode'
import { getMenuId, isTestView } from '../menuId'
import { isFailed, isRefusedOutside, isSignedOut, tellFailure, tellRefusal } from './failures'

/** Root of the platform's services. */
export const paasApiBase = 'gwapi/v1/'
/** They know the menu themselves. */
const PLATFORM = /(^|\/)(paas-mgr|paas-sdk|saas)\//
/** They manage pages. Where somebody does so for another company, they are told for which one. */
const MANAGING = /(^|\/)(paas-mgr|paas-sdk|integrate)\//
const COMPANY = 'paasCompanyId'

export interface PaasRequest extends HttpRequest {
  /** The page that asks. */
  outerPageId?: string
  /** The caller says what went wrong. */
  noPopupMessage?: boolean
  /** The service isn't one of the platform's. */
  isOutside?: boolean
}

/**
 * The only way from a low-code page to a service. As everywhere, the member's present sign-in goes along, and only to the
 * own site. A `code` other than 0 has been told and resolves: what to do about it is the page's business.
 */
export async function askPaas<T = unknown>({
  outerPageId,
  noPopupMessage,
  isOutside,
  ...request
}: PaasRequest): Promise<HttpResponse<PaasReply<T>>> {
  const address = resolveAddress(request.url, request.baseURL ?? paasApiBase)
  if (!isOwnSite(address)) throw new Error(`${address} is no service of this site`)
  const menu = getMenuId()
  const uri = PLATFORM.test(address) ? '' : menu
  const company = MANAGING.test(address) && (request.method ?? 'GET') !== 'GET' && sessionStorage.getItem(COMPANY)
  const host = lowCodeHost()
  const sentToken = authorization()
  try {
    const response = await http.request<PaasReply<T>>({
      ...request,
      url: address,
      headers: {
        ...(outerPageId && { pageId: outerPageId }),
        // Rights may be judged by the menu, under any of its names.
        ...(menu && { uri: menu, uriId: menu, paasMenuId: menu }),
        ...(host && { saasHost: host }),
        ...(company && { sourceCompanyId: company }),
        ...(isTestView() && { permitEnable: 'false' }),
        ...request.headers,
      },
      params: { ...(uri && (request.method ?? 'GET') === 'GET' && { uri }), ...request.params },
    })
    if (isSignedOut(response.body)) tellRefusedToken(sentToken)
    if (!noPopupMessage && (isOutside ? isRefusedOutside : isFailed)(response.body))
      tellRefusal(response.body, outerPageId)
    return response
  } catch (failure) {
    if (!noPopupMessage) tellFailure(failure, outerPageId)
    throw failure
  }
}

export const askReply = async <T = unknown>(request: PaasRequest): Promise<PaasReply<T>> =>
  (await askPaas<T>(request)).body ?? {}
