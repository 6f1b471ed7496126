import { isOurs, SERVICE } from './services'
import { isWebAddress } from './webAddress'

/** Where members' uploads lie. */
const STORED = /\/(files?|file-cloud|file-agent)\//i
/** Pages that sign in whoever their address names. They lie beside the app as well, wherever that is served. */
const SIGN_ON = /\/[\w-]*(auth2?|oauth2-center)\.html/i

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
