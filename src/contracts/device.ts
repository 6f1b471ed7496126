/** What a link that started the app names. */
export interface LaunchLink {
  id: string
  /** 1 course, 2 subject, 3 knowledge, 4 and 12 live room, 6 questionnaire, 8 to 11 question or article, 14 article of the knowledge feed. A number matches no type. */
  type: string
  /** "0": opens nothing. */
  resourceID?: string
  homeConfigId?: string
}

/** The business object that a scanned code names; which fields come depends on the type. */
export interface QrBusiness {
  businessType?: number | string
  businessId?: string
  organization?: string
  classId?: string
  signId?: string
  signType?: string
  timeStamp?: string
  lotteryId?: string
  gameId?: string
  recordId?: string
  [field: string]: unknown
}

/** Texts come as scanned, JSON unparsed; only short links are resolved to the long address. */
export type QrPayload = string | QrBusiness

/** A message that the push service brings; the server names the object to open. */
export type PushMessage = Record<string, unknown>

declare module '@/common/dispatch' {
  interface Actions {
    /** Scans once with the host's scanner. Resolves with nothing when the member cancels or the scan fails; its toast has been shown then. */
    scanQRCode: () => Promise<QrPayload | undefined>

    /** Opens what the stored launch link of iOS names, if there is one; `clearSchemeURL` forgets it. */
    getSchemeURL: () => Promise<void>
    clearSchemeURL: () => Promise<void>
    /** The same for Android, once for each start by a link. */
    deepShare: () => Promise<void>

    /** Opens an outside link. With `id` (a link of a subject) it resolves with that id once the link was open; with `inApp` true a truthy answer asks the caller to show the address in a page of its own. */
    jumpToUrl: (link: {
      url: string
      title?: string
      id?: string
      inApp?: boolean
    }) => Promise<string | boolean | undefined>
    /** Opens an address in the host's in-app browser; `callback` gets its events, "cancel" when the member closes it. */
    openInAppBrowser: (page: { url: string; callback?: (event: string) => void }) => Promise<void>

    /** Keeps the screen on while media play, or lets it sleep again. */
    controlDeviceAwake: (on: boolean) => Promise<void>
    /** The app comes back, the app goes to the background. One pair for the whole app: remove it before registering another. */
    listenAppStateToggle: (resume?: () => void, pause?: () => void) => Promise<void>
    removeListenAppStateToggle: () => Promise<void>
    /** Orientation of the phone: 1 and 2 landscape, 3 portrait. A new callback replaces the old one. */
    addAccLitener: (callback: (orientation: 1 | 2 | 3) => void) => Promise<void>
    removeAccLitener: () => Promise<void>
    /** Reads the container's network state into the root's `isConnectNetwork` and `isWifiNetwork`. */
    checkConnectNetwork: () => Promise<void>

    /** Push: starts it, names the member to it, takes the name back at sign-out, opens what a message names. */
    jPushInitial: () => Promise<void>
    onTagsWithAlias: (rootOrganizationId: string, memberId: string) => Promise<void>
    cleanJpushService: () => Promise<void>
    pushMsghander: (message: PushMessage) => Promise<void>

    /** Looks for a newer version and offers it. Resolves with "noNewVersion" when `forcedDetection` was asked and there is none. */
    checkOnlineUpdate: (options?: {
      init?: boolean
      popAfterClose?: boolean
      forcedDetection?: boolean
    }) => Promise<'noNewVersion' | undefined>
    /** Asks the update server, at start and on every return to the app. */
    checkUpdateServer: () => Promise<void>
  }
}
