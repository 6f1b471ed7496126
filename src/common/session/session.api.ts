import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import { settings } from '@/common/settings/site'
import type { Identity, UserProfile } from '@/common/stores/system/system.store'
import type { WatermarkConfig } from '@/contracts/watermark'
import type { CloudFileConfig, FirstData, SettingData } from '../identity/session.types'

/** The tenant's settings, with the signed-in member. `id`: its root organisation. */
export const getSettingAction = (params: { id?: string; company_name?: string }): Promise<SettingData> =>
  http.get(servicePath('system/setting/config'), { params })

export const getCloudFileConfig = (): Promise<CloudFileConfig> => http.get(sysAPI().cloudFileConfig)

/** Who is here: the member, or for a guest the tenant alone. */
export const getHomeFirst = (): Promise<FirstData> => http.get(servicePath('human/home/first'))

/** What the member is besides. */
interface IdentityAnswer {
  identity: Identity
  /** What the roles are called. */
  names?: string[]
  member: UserProfile
}

export const requestIdentity = (): Promise<IdentityAnswer> => http.get(servicePath('human/member/identity'))

export const getHomeId = (params: { id: string }): Promise<{ id: string; organizationId: string }> =>
  http.get(servicePath('system/home-config/id'), { params })

/** Watermarks and the measures against cheating. */
export const getPreventConfig = (params: { id: string }): Promise<WatermarkConfig> =>
  http.get(servicePath('system/prevent-config'), { params })

/** Ends a token at the server; the phone has forgotten it by the time this is answered. */
export const endToken = (authorization: string): Promise<void> =>
  http.post(
    `${settings().global.oauthUrl}/api/v1/logout`,
    { clientId: settings().global.client_id },
    { headers: { Authorization: authorization }, useErrorCapture: false },
  )

// The service offers these, too; no page asks for them yet.

export const getSettingConfig: (params: { id: string }) => Promise<SettingData> = getSettingAction
