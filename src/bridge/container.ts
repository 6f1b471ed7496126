/**
 * What the phone's native containers put on the page before the app runs. The names of `Container` are ours;
 * the objects of iOS and HarmonyOS beside it bear the names that the containers have always used.
 */
export type Answer = (value?: unknown) => void

/** A file or folder on the phone. */
export interface FileEntry {
  name: string
  isFile: boolean
  /** "file:///…" */
  path: string
  /** Of a file. */
  file(): Promise<{ size: number; localURL: string }>
  /** Of a folder. */
  entries(): Promise<FileEntry[]>
  remove(): Promise<void>
}

export interface TransferProgress {
  lengthComputable: boolean
  loaded: number
  total?: number
}

/** One download. It appends only what the server sent for the range that was asked for. */
export interface Transfer {
  onprogress?: (event: TransferProgress) => void
  /** `source` is JSON text {source, startPos}; an aborted download rejects. */
  download(
    source: string,
    target: string,
    options: { headers: Record<string, string>; trustAllHosts: boolean },
  ): Promise<FileEntry>
  abort(): void
}

type MessengerClient = 'wechat' | 'qq' | 'weibo'

/** Android and iOS. */
export interface ContainerPlugins {
  files: { applicationFolder: string; resolve(path: string): Promise<FileEntry> }
  transfers: { create(): Transfer }
  network: { readonly type: 'none' | 'wifi' | 'mobile' | 'unknown' }
  awake: { keepOn(on: boolean): Promise<void> }
  statusBar: { set(style: { backgroundColor?: string; lightText: boolean; overlaysPage: boolean }): void }
  album: { save(picture: HTMLCanvasElement): Promise<void> }
  scanner: { scan(options: Record<string, unknown>): Promise<{ text: string }> }
  share: {
    isInstalled(client: MessengerClient): Promise<boolean>
    share(client: MessengerClient, message: Record<string, unknown>): Promise<void>
  }
  push: {
    init(): void
    setDebugMode(on: unknown): void
    setApplicationIconBadgeNumber(count: unknown): void
    /** iOS. */
    setBadge(count: unknown): void
    setStatisticsOpen(on: unknown): void
    /**
     * Android; iOS raises the document's event "openNotification" with the message as its detail.
     * Each message comes once, the one that started the app right after "deviceready".
     */
    onOpenNotification?: Answer
    getRegistrationID(): Promise<string>
    setTagsWithAlias(names: { alias: string; tags: string[] }): Promise<unknown>
    stopPush(): void
    resumePush(): void
    clearLocalNotifications(): void
    /** "1": allowed. */
    getUserNotificationStatus(): Promise<string>
    callNative(action: 'openNotificationsSetting', args: []): Promise<void>
  }
}

export interface Container {
  /** Android services. Early calls wait until the container is ready. */
  exec(service: string, action: string, args: unknown[], success?: Answer, failure?: Answer): void
  device: { version: string; model: string }
  /** Promise handlers by name. */
  handlers: Record<string, ((argument?: unknown) => unknown) | undefined>
  plugins?: ContainerPlugins
  /** An address that the page may load for a file on the phone, where it may not load "file:" itself. */
  addressOf?(path: string): Promise<string>
}

type NativeCall = (action: string, list: unknown[], success?: Answer, failure?: Answer) => void
type HarmonyCall = (list: unknown, success?: Answer, failure?: Answer) => unknown

declare global {
  interface Window {
    mrlContainer?: Container
    // iOS; HarmonyOS has `Utils` for the voice.
    Utils?: { execNative: NativeCall }
    Camera?: { callNative(success: Answer, failure: Answer, action: 'openCamera', items: unknown[]): void }
    Videoplugin?: { execNative: NativeCall }
    Gensee?: { openGensee(success: Answer, failure: Answer, list: unknown[], method: string): void }
    // HarmonyOS
    harmony?: Record<string, HarmonyCall | undefined>
    harmonyVideo?: Record<string, HarmonyCall | undefined>
    /** 1, true or "1": the app was started by a link that nobody has read yet (Android). */
    shareStart?: unknown
  }
}

/** Runs when the container's plug-ins are ready: it also tells whoever asks later. */
export const whenReady = (run: () => void): void => document.addEventListener('deviceready', run, { once: true })

/** A plug-in of the container; without it the call that needs it throws, and says which. */
export function plugin<K extends keyof ContainerPlugins>(name: K): ContainerPlugins[K] {
  const found = window.mrlContainer?.plugins?.[name]
  if (!found) throw new Error(`the container has no ${name} plug-in`)
  return found
}
