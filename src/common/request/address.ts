import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import { urlRoot } from '@/common/settings/site'

/** Roots on the tenant's site; a path that begins with none of them is the path of a service. */
const ROOTS = /^(api\/v\d+|gwapi|davinci|oauth\/api)\//
const isAbsolute = (url: string) => /^(https?:)?\/\//i.test(url)

/** The full address of what callers write as "api/v1/system/…", "/system/…", "system/…" or in full. */
export function resolveAddress(url: string, baseURL = urlRoot): string {
  if (isAbsolute(url)) return url
  const path = url.replace(/^\//, '')
  const target = ROOTS.test(path) ? path : joinUrl(baseURL, path)
  return isAbsolute(target) ? target : joinUrl(getLocalBackendUrl(), target)
}

/** Whether an address lies on the tenant's own site: only there go the token and the tenant's name. */
export function isOwnSite(url: string): boolean {
  const own = new URL(joinUrl(getLocalBackendUrl(), ''), location.href)
  const target = new URL(url, location.href)
  return target.origin === own.origin && target.pathname.startsWith(own.pathname)
}

function textOf(value: unknown): string {
  if (Array.isArray(value) && value.every((item) => typeof item !== 'object')) return value.join(',')
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

/** Fields as a query or form body. Typed texts and Base64 pictures hold "&", "+" and "%". */
export function encodeFields(fields: object): string {
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(textOf(value))}`)
    .join('&')
}

export function addQuery(url: string, params: object = {}): string {
  const query = encodeFields(params)
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}
