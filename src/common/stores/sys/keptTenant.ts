import { getLearnPlatform } from '@/common/identity/localUser'
import type { CloudFileConfig, SettingData } from '@/common/identity/session.types'
import { settings } from '@/common/settings/site'

const KEY = 'tenantSettings'
const tenant = () => `${settings().global.hostName}|${getLearnPlatform().companyId}`

/** Keeps what holds for every member, so that the next start knows at once where the tenant's pictures are. */
export function keepTenant({ currentUser: _, ...settingData }: SettingData): void {
  localStorage.setItem(KEY, JSON.stringify({ tenant: tenant(), settingData }))
}

export function keptTenant(): { settingData: SettingData; cloudFileConfig: CloudFileConfig } {
  let settingData: SettingData = {}
  try {
    const kept = JSON.parse(localStorage.getItem(KEY) ?? 'null') as { tenant: string; settingData: SettingData } | null
    if (kept?.tenant === tenant()) settingData = kept.settingData
  } catch (error) {
    console.warn('kept settings', error)
  }
  return { settingData, cloudFileConfig: settingData.cloudFileConfig ?? {} }
}
