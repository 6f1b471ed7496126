import { getOrgPath as askOrgPath, type OrgPath } from '@/common/api/system.api'
import { onSessionChange } from '@/common/identity/forget'
import { currentLanguage } from '@/common/i18n/i18n'

/** The paths by the ids that were asked for, joined by commas. */
const mrlOrgCach = new Map<string, Promise<OrgPath[]>>()
onSessionChange(() => mrlOrgCach.clear())

/** Each block of a centre asks for the member's department: one request does for all. A lost one is asked again. */
export function getOrgPath(ids: string): Promise<OrgPath[]> {
  const key = `${currentLanguage()} ${ids}`
  const known = mrlOrgCach.get(key)
  if (known) return known
  const asked = askOrgPath(ids)
  mrlOrgCach.set(key, asked)
  asked.catch(() => mrlOrgCach.get(key) === asked && mrlOrgCach.delete(key))
  return asked
}
