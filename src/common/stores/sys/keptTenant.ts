import { getLearnPlatform } from '@/common/identity/localUser'
import type { CloudFileConfig, SettingData } from '@/common/identity/session.types'
import { settings } from '@/common/settings/site'
import { keepStored, readStored } from '@/common/stored'

const KEY = 'tenantSettings'
/** The tenant of this site, for what holds for all its members and guests. */
export const tenant = (): string => `${settings().global.hostName}|${getLearnPlatform().companyId}`

/** Keeps what holds for every member, so that the next start knows at once where the tenant's pictures are. */
export function keepTenant({ currentUser: _, ...settingData }: SettingData): void {
  keepStored(KEY, { tenant: tenant(), settingData })
}

export function keptTenant(): { settingData: SettingData; cloudFileConfig: CloudFileConfig } {
  const kept = readStored<{ tenant: string; settingData: SettingData } | undefined>(KEY, undefined)
  const settingData = kept?.tenant === tenant() ? kept.settingData : {}
  return { settingData, cloudFileConfig: settingData.cloudFileConfig ?? {} }
}
