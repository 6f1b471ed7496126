import { getLocalBackendUrl, joinUrl } from './settings'
import { edition } from './site'

/** Where the page designer leaves the host of component files. */
const STORED = 'comp-host'

function originOf(address: string): string | undefined {
  try {
    const { protocol, origin } = new URL(address, location.href)
    return /^https?:$/.test(protocol) ? origin : undefined
  } catch {
    return undefined
  }
}

/**
 * Whether scripts and files of low-code pages may come from an address: only from the tenant's own site and from the host
 * that the edition names. Links and pages may name any other.
 */
export function isLowCodeHost(address: string): boolean {
  const origin = originOf(address)
  const known = [location.origin, getLocalBackendUrl(), edition('lowCodeHost', '')].filter(Boolean)
  return origin !== undefined && known.some((root) => originOf(root) === origin)
}

/** The host of component files, without "/" at the end. What the phone keeps is checked each time: any page of the site may write it. */
export function lowCodeHost(): string {
  const stored = localStorage.getItem(STORED) ?? ''
  const host = stored && isLowCodeHost(stored) ? stored : edition('lowCodeHost', getLocalBackendUrl())
  return joinUrl(host, '').replace(/\/$/, '')
}
