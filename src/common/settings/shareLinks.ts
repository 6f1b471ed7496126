import { hasContainer } from '@/common/platform/container'
import { isAndroid, isIOS } from '@/common/platform/platform'
import { edition, joinUrl, settings } from './settings'
import { storedSiteRoot } from './site'

/** Share hosts of the platform, for tenants that share one. */
interface SharePlatform {
  testHost?: string
  host?: string
  /** A tenant inside this domain is its own share host. */
  ownDomain?: string
}

/** The public link of a page of the app, such as "#/qDetails/7/2"; a desktop browser gets the path back. */
export function convertShareUrlURL(path: string): string {
  window._app_url_temp_root = storedSiteRoot()
  const chosen = window._app_url_temp_root
  const root = chosen ? joinUrl(chosen, 'app/share') : settings().global.shareUrl
  const domain = window._domain_ ?? ''
  if (!(hasContainer() || isAndroid || isIOS) || !/^https?:/.test(root)) return path
  if (!domain.split('/').some((part) => part.includes('saas'))) return `${root}/${path}`

  const [scheme = '', , host = ''] = domain.split('/')
  const origin = `${scheme}//${host}`
  const labels = host.split('.')
  const key = (labels[0] === 'www' ? labels[1] : labels[0]) ?? ''
  const { testHost = '', host: ownHost = '', ownDomain } = edition<SharePlatform>('sharePlatform', {})
  const shareHost = ownDomain && host.endsWith(ownDomain) ? origin : key.includes('test') ? testHost : ownHost
  return `${shareHost || origin}/saas/share/?domain=${origin}&key=${key}${path}`
}
