/** A script from outside: https only; with a digest ("sha384-…") the browser runs nothing else. */
interface OutsideScript {
  src: string
  integrity?: string
}

/** `window.mrlEdition`: what whoever builds an edition of the app decides. All of it may be missing but `key` and `multiBaseKey`. */
export interface Edition {
  /** Low-code pages that take the place of class pages, by their keys; the second set is the newer one. */
  paasPageIds?: Record<string, string>
  paasPageIds3?: Record<string, string>
  /** Cipher keys, 16, 24 or 32 characters, the ones that the edition's server uses. */
  key: string
  multiBaseKey: string
  /** The key that portals encipher account names with, at least 8 characters. */
  ticketKey: string
  /** Lets portals send account names in the clear (`ticketType=2`): whoever knows a colleague's name can then sign in as them. */
  plainTickets: boolean
  /** The map of low-code pages; without it places can't be chosen. `pictures` holds "{z}", "{x}" and "{y}". */
  mapService: { api: string; pictures: string; key: string; secret: string }
  /** Who opens low-code pages in the platform's designer with Ctrl and F12, by full name or account; nobody without it. */
  designerAdministrator: { fullName?: string; account?: string }
  /** Built for Apple's store: the member chooses the site. */
  iosStore: boolean
  /** Share hosts of the tenants on the shared platform, and the domain that needs none. */
  sharePlatform: { testHost?: string; host?: string; ownDomain?: string }
  /** Where other services may have members sent back to after signing in, whole addresses. */
  redirectTargets: string[]
  /** Hosts whose banner links may receive the member's token. */
  tokenLinkHosts: string[]
  /** APIs of the messengers: for the app, and for the pages that sign members in. */
  messengerScripts: Record<string, string>
  signOnScripts: Record<string, OutsideScript>
  /** WeChat's authorisation address, and our page that it sends the member back to. */
  wxConnectAuthorize: string
  wechatAuthorizedLogin: string
  /** The tenant's own sign-in service. */
  identityProvider: { entry: string; authorize: string; clientId: string }
  tenantCustomTable: { companyId: string; key?: string; errorCode?: Record<string, string>; funcId?: string }[]
  /** Tenants whose members don't go through the messenger's bridge. */
  bridgeOffTenants: { desktop?: string[]; phone?: string[] }
  /** Another player for the web; without it our own plays. */
  outsidePlayer: { script?: string; scriptIntegrity?: string; skin?: string; skinIntegrity?: string }
  /** The two outside services that lives run on. Their scripts need https and a digest; without an address they are looked for beside the app, in live-services/. `api`: root of the service's own interface; `mailDomain`: of the addresses that it knows members by. */
  liveServices: Partial<
    Record<'gensee' | 'vhall', { script?: string; integrity?: string; api?: string; mailDomain?: string }>
  >
  /** Where the app reports its errors to; nowhere without it. */
  errorReports: string
  /** Part of a partner's host name: on iOS its links open in the system's own browser. */
  externalBrowserHostFragment: string
  /** Where the low-code pages' files lie, if not at the site. */
  lowCodeHost: string
  /** Pictures of the guide for new members. */
  guidePictures: string[]
}
