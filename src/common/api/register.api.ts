/*
 * Covers the way in for people without a session: registering, confirming their data, binding a
 * third-party login, choosing an organisation and checking an invitation. The forms are posted
 * through `toSignIn` to the sign-in service; the lookups are reads. Tokens are only handed back,
 * and nothing here stores them.
 */
import { http } from '@/common/request/http'
import type { AuthToken } from '@/common/identity/session.types'
import { fullAddress, idPath, oauthAddress, servicePath } from './paths'

type Body = Record<string, unknown>

/** Status 0: the registration waits for approval; 1: signed in with `tokenMap`. */
export interface RegisterAnswer {
  /**
   * Look at this before `tokenMap`, which may be absent.
   */
  status?: number
  name?: string
  registerId?: string
  tokenMap?: AuthToken
  [field: string]: unknown
}

/**
 * Each call gets 20 seconds. The answer counts as a `RegisterAnswer` unless another type is named,
 * as for the two logins that answer the token itself.
 */
const toSignIn =
  <T = RegisterAnswer>(path: string) =>
  (body: Body): Promise<T> =>
    http.post(oauthAddress(path), body, { timeout: 20_000 })

export const registerApi = toSignIn('register')
export const thirdAuthRegisterApi = toSignIn('third-authorized/register')
export const skipConfirmInfoApi = toSignIn('skip-confirm-info')
export const submitConfirmInfoApi = toSignIn('submit-confirm-info')
export const sendRegisterVerifyCode = toSignIn<unknown>('register-verification-code')
export const officialUseRegisterLoginApi = toSignIn<AuthToken>('official-user-register/login')
export const thirdAuthLoginBindApi = toSignIn<AuthToken>('third-authorized/login-binding')

export interface OrgNode {
  id: string
  name: string
  [field: string]: unknown
}
export const getOrgsPicker = (params?: object): Promise<OrgNode[]> =>
  http.get(oauthAddress('find-orgs-picker'), { params })
/**
 * Goes to the site's own host, whereas the picker above asks the sign-in service's address.
 */
export const getOrgFindChilds = (params?: object): Promise<OrgNode[]> =>
  http.get(fullAddress('oauth/org-find-childs'), { params })
export const checkUserRepeatApi = (params: object): Promise<unknown> =>
  http.get(oauthAddress('user-name/repeat'), { params })

// The service offers these, too; no page asks for them yet.

export const getThirdAuthUserId = (body: Body): Promise<Record<string, unknown>> =>
  http.post(servicePath('security-center/third-auth/regiest/third-userid'), body)

/** An invitation names a tenant of its own, and whoever opens it isn't signed in. */
export const checkInviteApi = ({
  id,
  companyId,
}: {
  id: string
  /**
   * Sent twice: in the query, and as `mucompanyId` for the request layer, since no session tells
   * the tenant.
   */
  companyId: string
}): Promise<Record<string, unknown>> =>
  http.get(servicePath(`human/register-invite/validate/${idPath(id)}`), {
    params: { companyId },
    mucompanyId: companyId,
  })
