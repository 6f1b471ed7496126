import { sharedBy } from '@/bridge/sharing/sharedBy'
import { root } from '@/common/root'
import { settings } from '@/common/settings/site'

/** Opens the app itself, at a page of it; says who passed it on. */
export function appLink(path: string): string {
  const company = root.global.currentUser?.rootOrganization?.id
  return sharedBy(`${settings().global.hostName}/app/wechat${company ? `?company_id=${company}` : ''}/#${path}`, 'link')
}
