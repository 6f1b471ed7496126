import { isWebAddress } from './webAddress'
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
const SERVICE = /\/(api|gwapi|oauth)\/(?!(v\d+\/)?([\w-]+\/)?(file|file-cloud|file-agent)\/)/i
/** Where members' uploads lie. */
const STORED = /\/(files?|file-cloud|file-agent)\//i
/** Pages that sign in whoever their address names. */
const SIGN_ON = /\/(app\/wechat|sign-on)\/[^/]*\.html/i

/** The path as servers read it: "..%2f" is a step up to them, and what follows a ";" no part of the name. Nothing where it can't be read. */
function pathOf(url: URL): string | undefined {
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

const FRAME = 'allow-scripts allow-top-navigation-by-user-activation allow-forms allow-modals'
/** What such an address may do in a frame. An upload on our own site would find the sign-in there: it gets an origin of its own. */
export const foreignSandbox = (address: string): string =>
  isOurs(address, [STORED]) ? FRAME : `${FRAME} allow-same-origin`

/** For frames that a link opens without a tap: led there from nowhere, it can't redirect to one of our services with the member's cookie. */
export const fromNowhere = (address: string): string =>
  `data:text/html,${encodeURIComponent(`<script>location.replace(${JSON.stringify(new URL(address).href)})</script>`)}`
