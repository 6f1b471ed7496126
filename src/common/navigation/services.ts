import { getLocalBackendUrl } from '@/common/settings/settings'

export function readAddress(address: string): URL | undefined {
  try {
    return new URL(address, document.baseURI)
  } catch {
    return undefined
  }
}
export const isOwnHost = ({ hostname }: URL): boolean =>
  [location.href, getLocalBackendUrl()].some((own) => readAddress(own)?.hostname === hostname)

/** Stored files may lie behind the company's services too. */
export const SERVICE = /\/(api|gwapi|oauth)\/(?!(v\d+\/)?([\w-]+\/)?(file|file-cloud|file-agent)\/)/i

/** The path as servers read it: "..%2f" is a step up to them, and what follows a ";" no part of the name. Nothing where it can't be read. */
function pathOf(url: URL): string | undefined {
  // Some take off what follows a ";" before they decode its slashes, and reach another service than the others.
  if (/;.*%(2f|5c)/i.test(url.pathname)) return undefined
  const read = new URL(url.href)
  try {
    // Set as a path: in a whole address "%3f" would end it, and "/%5c" begin another host.
    read.pathname = decodeURIComponent(url.pathname)
      .replace(/;[^/\\]*/g, '')
      .replace(/[/\\]+/g, '/')
    return read.pathname
  } catch {
    return undefined
  }
}
export const isOurs = (address: string, kinds: RegExp[]): boolean => {
  const url = readAddress(address)
  if (!url || !isOwnHost(url)) return false
  const path = pathOf(url)
  return path === undefined || kinds.some((kind) => kind.test(path))
}

/** Whoever loads it sends such a request in their own name. */
export const asksService = (address: string): boolean => isOurs(address, [SERVICE])
