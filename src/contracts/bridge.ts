import type { MediaPickItem, RecordVideoOption } from './media'
import type { ReaderShareInfo, ShareMessage } from './sharing'

/** Options of one plug-in call. HarmonyOS takes the Android side. A list may be changed in place: give each call its own. */
export interface PluginCallOptions {
  androidParams?: unknown
  iosParams?: unknown
  androidSuc?(answer: unknown): void
  androidFailed?(error?: unknown): void
  iosSuc?(answer: unknown): void
  iosFailed?(error?: unknown): void
  /** Files go to the company's cloud store. */
  useCloudFile?: boolean
}

export type PluginMethod =
  // media and album
  | 'openMedia'
  | 'openShortVideo'
  | 'androidOpenMedia'
  | 'faceDetectLogin'
  | 'saveImageDataToLibrary'
  | 'saveImageByUrl'
  | 'savePhotoToDICM'
  // players and live rooms: the command code travels as the last element of the list
  | 'androidVideoBusiness'
  | 'iosVideoBusiness'
  | 'harmonyVideoBusiness'
  | 'genseeBusiness'
  | 'androidSVMask'
  // the app in its container
  | 'setCookie'
  | 'storageSaveNativeCache'
  | 'splashHide'
  | 'resizeActivity'
  | 'androidEndUrl'
  | 'androidInput'
  | 'androidJudgeNet'
  | 'isGoHomeDesktop'
  | 'statusBarShowsHide'
  | 'visitUrl'
  | 'voiceAs'
  | 'iosStartShareFunc'
  | 'iosClearShareFunc'
  | 'androidStartShareFunc'
  // files and transfers
  | 'file_applicationStorageDirectory'
  | 'file_resolveLocalFileSystemURL'
  | 'download_getDownloader'
  | 'download_initFileTransfer'
  | 'download_createDownloadTask'
  | 'download_taskOnProgress'
  // push
  | 'pushPlugin_Init'
  | 'pushPlugin_setDebugMode'
  | 'pushPlugin_setApplicationIconBadgeNumber'
  | 'pushPlugin_setBadge'
  | 'pushPlugin_setStatisticsOpen'
  | 'pushPlugin_openNotificationCallback'
  | 'pushPlugin_getRegistrationID'
  | 'pushPlugin_setTagsWithAlias'
  | 'pushPlugin_stopPush'
  | 'pushPlugin_resumePush'
  | 'pushPlugin_clearLocalNotifications'
  | 'pushPlugin_getUserNotificationStatus'
  | 'pushPlugin_openNotificationSetting'

/** The named handlers of the host: argument and answer. `void` where nobody reads the answer. */
export interface NativeHandlers {
  /** Opens an address in the container's own web view and settles when the member closes it. `iosSafe` "1": the system browser on iOS. */
  openWebView(page: { url: string; title?: string; iosSafe?: '1' }): void
  /** Native readers; they settle when closed. `openEpub` rejects when the file can't be opened. */
  openPDF(file: { filePath: string; sectionName: string; shareInfo?: ReaderShareInfo }): void
  openEpub(file: { filePath: string; userId: string; fileId: string; shareInfo?: ReaderShareInfo }): void
  colseNativePage(): void
  /** Which watermark native viewers draw; the empty text clears it. */
  setWaterMaskPath(scene: 'course' | 'knowledge' | 'examples' | ''): void
  setWaterMask(mark: { waterbean: unknown; backendurl?: string }): void
  /** Address of the watermark picture on the phone. */
  getWaterImg(): string

  fullScreen(on: boolean): void
  /** Settles once turned; "por" when the phone stays in portrait. */
  rotateView(landscape: 1 | 2): string
  resetRotateView(): void
  setStatusBarShowHide(shown: 1 | false): void
  setStatusBarColor(color: string): void
  statusBarTextColor(light: false): void
  /** The phone's own dialog; "confirm" for the confirm button. */
  appPopupView(dialog: { message: string; cancleBtnText: string; confirmBtnText: string }): string
  setVolume(from0to1: number): void
  clearCourseVideoRate(): void
  /** While on, the container calls the global `getSwitchTimes` at every return to the front. */
  setOnTopresumeListener(watch: [on: boolean, callback: 'getSwitchTimes']): void

  openMedia(items: MediaPickItem[]): unknown
  openShortVideo(recording: {
    videoParams: { type: 'video'; num: number; url: string; isLong?: boolean; recordVideoOption?: RecordVideoOption }
    picUrlAnd: string
    picUrlIOS: string
    uploadSuccess(answer: unknown): void
    uploadFailed(error?: unknown): void
  }): void
  chooseVideoCover(choice: {
    type: 'photo'
    localIndexPath: string
    url: string
    url_ios: string
    uploadVideoWithTransform: string
    uploadSuccess(answer: unknown): void
    uploadFailed(error?: unknown): void
  }): void
  deleteShortVideo(): void
  /** Both settle once the picture is in the album. */
  saveImageDataToLibrary(picture: HTMLCanvasElement): void
  saveImageByUrl(address: string): void
  /** 0: refused. */
  getCameraAndAudioPermission(): number
  /** 3 allowed, 1 or 2 refused, 0 while the system's question is open (another call follows). */
  checkRecordPermission(callbacks: { successCb(code: number): void; errorCb(error: unknown): void }): void
  /** Raw PCM frame by frame; an empty frame ends the recording. */
  startRecord(recording: { key: number; successCb(frame: ArrayBuffer): void; errorCb(error: unknown): void }): void
  stopRecord(): void

  getFileOrDirectoryEntry(path: string): unknown
  /** Rejects when there is no such file. */
  accessSyncFile(path: string): string | undefined
  unlinkFile(path: string): void
  startDownload(transfer: { url: string; fileURL: string; updateProgress(progress: number, speed: number): void }): void
  createDownloadTask(transfer: { sourceUrl: string; targetUrl: string; startPosition: number }): unknown
  /** HarmonyOS: where the phone is. */
  getLocation(): unknown
  /** A command for the native video player: its list, the code last. */
  m3u8VideoBusiness(list: unknown[]): unknown
  /** DingTalk: title of the messenger's own bar. */
  setTitle(title: string): void

  setToken(token: unknown[]): void
  setLanguage(language: [code: string, backendRoot?: string, encipheredCompany?: string]): void
  logout(): void
  exitApp(): void
  clearClipboard(): void
  getClipboardContent(): string
  /** HTML text of the explanation that stands beside the system's question. */
  showPermissionText(explanation: string): void
  scanCode(options: { prompt: string; language: string | null }): { text: unknown }
  shareApi(message: ShareMessage): void
  /** "1": the phone lets the app post notifications. */
  getUserNotificationStatus(): string
  openNotificationSetting(): void
  /** Takes the tenant's WeCom configuration as the sign-in rules hold it. */
  loginWithWXWork(config: unknown): { code: string }
  /** Takes the tenant's WeChat configuration as the sign-in rules hold it. */
  loginWithWechat(config: unknown): { code: string }
}

export type NativeHandler = keyof NativeHandlers
/** One call: the handler's name, then its argument. */
export type NativeCall = { [K in NativeHandler]: [name: K, ...argument: Parameters<NativeHandlers[K]>] }[NativeHandler]

declare module '@/common/dispatch' {
  interface Actions {
    /** Runs a plug-in method. Lowers the root's `loaded` first. Without a native container nothing happens and no callback runs. Resolves at once, with what the few methods return that answer directly. */
    startPlugin: (method: PluginMethod, options?: PluginCallOptions) => Promise<unknown>
    /** Calls a handler of the host and resolves with its answer (see `NativeHandlers`). Rejects without a value where the host has no such handler. */
    callHandler: (...call: NativeCall) => Promise<unknown>
    /** True when the host offers the handler. */
    checkHandler: (name: NativeHandler) => Promise<boolean>
    /** Voice wake-up and speech recognition. `resolve` gets every answer of "startAsr"; `code` "0" is the final text, "1" a partial one. */
    voiceAsBusiness: (
      action: 'startWakeup' | 'stopWakeup' | 'startAsr' | 'stopAsr',
      resolve?: (answer: { data: { code: string; content: string } }) => void,
    ) => Promise<void>
    /** Version and model of the phone. */
    getDevice: () => Promise<{ version: string; model: string }>
    /** Puts a text on the clipboard, in the phone's own way where the web view has none. Rejects when it can't. */
    copyText: (text: string) => Promise<void>
    /** Tells the edition's error-reporting service what went wrong, without waiting; `tag` groups reports, such as a refused commit's error code. */
    reportError: (problem: unknown, tag?: { name: string; value: string | number }) => Promise<void>
    /** Counts a share. 0 course, 2 subject; target 0 QQ, 1 microblog, 3 moments, 4 friend. */
    componentsShareCount: (share: {
      courseId: string
      businessType?: 0 | 2
      target?: number
      clientType?: 1
    }) => Promise<void>
    componentsResearchShareCount: (id: string) => Promise<void>
    /** Once after the start: `window.appPlugin` and `window.paasPlugin`, and what the messenger around the app needs. */
    prepareBridge: () => Promise<void>
  }
}

/** Where the app runs, for the bundles that don't know the app's modules. */
export interface HostFlags {
  isAndroid: boolean
  isIOS: boolean
  isHarmony: boolean
  isWechat: boolean
  isWXWork: boolean
  isDingTalk: boolean
  isFeishu: boolean
  isWelink: boolean
}

declare global {
  interface Window {
    /** The container's sharing: pages build a share message only where it is. */
    Wechat?: { Type: { WEBPAGE: number } }
    appPlugin?: {
      Env: HostFlags
      /** No native container. */
      isH5: boolean
      getClipboardContent(): Promise<string>
      /** {latitude, longitude}, on Android and HarmonyOS as JSON text. */
      getPosition(): Promise<unknown>
      /** 2 course, 3 class, 4 exam. */
      getAiMarker(kind: number, id: string, flag?: boolean): Promise<boolean>
    }
    paasPlugin?: { Env: HostFlags; startPlugin(method: PluginMethod, options?: PluginCallOptions): Promise<unknown> }
  }
}
