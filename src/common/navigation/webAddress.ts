import { getLocalBackendUrl } from '@/common/settings/settings'

/** A web or FTP address with a host of at least two labels; the scheme must come first. */
export const isWebAddress = (address: string): boolean => /^(https?|ftp):\/\/[\w-]+(\.[\w-]+)+/i.test(address)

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
const SERVICE = /\/(api|gwapi|oauth)\/(?!(v\d+\/)?([\w-]+\/)?(file|file-cloud|file-agent)\/)/i
/** Pages that sign in whoever their address names. */
const SIGN_ON = /\/(app\/wechat|sign-on)\/[^/]*\.html/i

/** The path as servers read it: "..%2f" is a step up to them. Nothing where it can't be read. */
function pathOf(url: URL): string | undefined {
  try {
    return new URL(decodeURIComponent(url.pathname).replace(/\/{2,}/g, '/'), url.origin).pathname
  } catch {
    return undefined
  }
}
const isOurs = (address: string, kinds: RegExp[]): boolean => {
  const url = readAddress(address)
  if (!url || !isOwnHost(url)) return false
  const path = pathOf(url)
  return path === undefined || kinds.some((kind) => kind.test(path))
}

/** Whoever loads it sends such a request in their own name. */
export const asksService = (address: string): boolean => isOurs(address, [SERVICE])
/** It does something for whoever opens it: signs them in as somebody, or has a service act in their name. */
export const actsForReader = (address: string): boolean => isOurs(address, [SERVICE, SIGN_ON])

/** An address that anybody may have written, as a page may open it; nothing where it is none, or acts for its reader. */
export const foreignAddress = (address = ''): string =>
  isWebAddress(address) && !actsForReader(address) ? address : ''
