import '../shared/style.css'
import { isPC } from '@/common/platform/platform'
import { callBack, isAllowedTarget } from '../shared/callBack'
import { encoded, query } from '../shared/query'
import { signOnRequest, storedToken } from '../shared/request'

/** The record of the member's first token, which other services of the platform write. */
const FRIST_USER_TOKEN = 'FRIST_USER_TOKEN'

function stored(key: string, field: string): string {
  try {
    return (JSON.parse(localStorage.getItem(key) ?? '{}') as Record<string, string>)[field] ?? ''
  } catch {
    return '' // A damaged record counts as none.
  }
}

const memberToken = () =>
  stored(FRIST_USER_TOKEN, 'accessToken') || (isPC() && stored('token', 'access_token')) || storedToken()

export const tenantOf = (redirectUri: string): string =>
  query('companyId') || (redirectUri.match(/bridgeThird\/([\da-f-]{36})/i)?.[1] ?? '')

/** Some services encode their address twice: what counts is what it stands for. */
export function plainTarget(redirectUri: string): string {
  try {
    return /^https?:\/\//i.test(redirectUri) ? redirectUri : decodeURIComponent(redirectUri)
  } catch {
    return '' // No address at all.
  }
}

/** Hands another service of the platform a code that stands for the member. */
export async function oauth2Center(): Promise<void> {
  const redirectUri = plainTarget(query('redirect_uri'))
  if (!redirectUri) return console.warn('oauth2-center: redirect_uri is required')
  if (!isAllowedTarget(redirectUri)) return
  const tenant = tenantOf(redirectUri)
  let code = query('code') || query('token') || query('access_token') || memberToken()
  if (!code && tenant) {
    code = await signOnRequest<{ code?: string }>(
      'GET',
      `/api/v1/security-center/oauth2/code?companyId=${encoded(tenant)}`,
    ).then(
      (answer) => answer.code ?? '',
      (error: unknown) => {
        console.warn('oauth2 code', error)
        return ''
      },
    )
  }
  location.replace(
    code
      ? callBack(redirectUri, code, query('state'))
      : `${location.origin}/app/wechat/#/login${tenant && `?companyId=${encoded(tenant)}`}`,
  )
}
