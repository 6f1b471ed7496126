/*
 * Answers the requests that the app sends to its container by handler name. One table serves all
 * phones, and on HarmonyOS a second is laid over it, replacing entries of the same name. Each
 * handler is wrapped before export: the call is logged, the work waits for a later turn, and the
 * result settles a promise, or leaves it open for names that match SILENT. What the simulated user
 * allowed or prepared is read from the shared state at the moment of the call.
 */
import type { MediaPickItem } from '@/contracts/media'
import { type Answer, calls, kind, later, raise, wait } from './device'
import { findFile, nameOf, readFile, removeFile, resolveEntry } from './files'
import { closePages, openReader, openWebView, popup } from './pages'
import { drawFrame, pickAndUpload, upload } from './picker'
import { keepPicture, scan, state } from './state'
import { download } from './transfer'
import { record, stopRecord } from './voice'

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each handler knows its own argument
type Handler = (argument: any) => unknown

export function turn(orientation: 1 | 2 | 3): void {
  // Set before the event goes out, as listeners run inside raise and may already read the state.
  state.orientation = orientation
  raise('handleDeviceOrientationChange', { value: orientation })
}

type BothPhones = MediaPickItem & { url_ios?: string }
const pick = (items: BothPhones[]) =>
  new Promise((resolve, reject) =>
    pickAndUpload(
      items.map((item) => ({ ...item, url: (kind === 'ios' && item.url_ios) || item.url })),
      (answer) => {
        // Codes and progress reports are passed over until the real result arrives. An upload that
        // ends with "0" rejects, except on iOS, where the promise simply stays open.
        if (answer === '0' && kind !== 'ios') reject(new Error('nothing was uploaded'))
        else if (!['0', '1', '-2'].includes(String(answer)) && !String(answer).includes('videoProgress'))
          resolve(answer)
      },
      reject,
    ),
  )

/** Whoever comes back from the messenger without agreeing is not heard of. */
const vouch = (code: string) => () => (state.vouches ? { code } : new Promise(() => undefined))

interface Callbacks {
  uploadSuccess?: Answer
  uploadFailed?: Answer
}
async function chooseCover({
  localIndexPath,
  url,
  url_ios,
  uploadSuccess,
  uploadFailed,
}: Callbacks & { localIndexPath: string; url: string; url_ios: string }) {
  // The content isn't used: reading it makes the call fail when no video lies under this path.
  await readFile(localIndexPath)
  const picture = await drawFrame('cover.jpg')
  // The upload starts in a later turn, so the handler's own promise settles first and the outcome
  // comes through the callbacks. iOS gets the first record itself, the others a JSON text with the
  // list inside another list.
  later(
    () =>
      void upload(picture, kind === 'ios' ? url_ios : url).then(
        (records) => uploadSuccess?.(kind === 'ios' ? records[0] : JSON.stringify([records])),
        (error: unknown) => uploadFailed?.(String(error)),
      ),
  )
}

async function startDownload({
  url,
  fileURL,
  updateProgress,
}: {
  url: string
  fileURL: string
  updateProgress?: (bytes: number, speed: number) => void
}) {
  const started = Date.now()
  // Bytes that are already there are not fetched again; a file that doesn't exist starts at 0.
  const size = (await findFile(fileURL))?.size ?? 0
  await download({
    address: url,
    target: fileURL,
    start: size,
    signal: new AbortController().signal,
    // It counts on the way, not up to the last byte.
    onProgress: ({ loaded, total = 0 }) => {
      // Speed counts just what this run brought, in bytes per second. With 400 bytes kept from
      // before and 700 of 1000 loaded after two seconds, it is (700 - 400) / 2000 * 1000 = 150. An
      // unknown total counts as 0, so nothing is reported then.
      if (loaded < total)
        updateProgress?.(loaded, Math.round(((loaded - size) / Math.max(1, Date.now() - started)) * 1000))
    },
  })
}

/**
 * Handlers that return undefined still matter: the app finds the name, and the call stands in the
 * log.
 */
const common: Record<string, Handler> = {
  openWebView,
  openPDF: ({ filePath, sectionName }) => openReader(filePath, sectionName),
  openEpub: ({ filePath }) => openReader(filePath, String(filePath).split('/').pop()!),
  colseNativePage: closePages,
  setWaterMaskPath: (scene) => {
    state.watermark = scene
  },
  setWaterMask: () => undefined,
  getWaterImg: () => new URL('engine/images/defaultCovers/default_watermark.png', document.baseURI).href,
  fullScreen: () => undefined,
  rotateView: (way) => turn(way),
  resetRotateView: () => turn(3),
  setStatusBarShowHide: () => undefined,
  setStatusBarColor: () => undefined,
  statusBarTextColor: () => undefined,
  appPopupView: popup,
  setVolume: (volume) =>
    document.querySelectorAll('video').forEach((video) => {
      video.volume = volume
    }),
  clearCourseVideoRate: () => undefined,
  setOnTopresumeListener: ([on]) => {
    state.isWatchingReturns = on
  },
  openMedia: pick,
  openShortVideo: ({ videoParams, uploadSuccess, uploadFailed }) =>
    pickAndUpload(
      [{ ...videoParams, type: 'video' }],
      (answer) => uploadSuccess?.(answer),
      (error) => uploadFailed?.(error),
    ),
  chooseVideoCover: chooseCover,
  deleteShortVideo: () => undefined,
  // The app hands over a canvas here; as a data address it takes the same way as a picture saved
  // by its address.
  saveImageDataToLibrary: (picture: HTMLCanvasElement) => keepPicture(picture.toDataURL()),
  saveImageByUrl: keepPicture,
  getCameraAndAudioPermission: () => state.camera,
  checkRecordPermission: ({ successCb }) => later(() => successCb(state.microphone)),
  // The end of a recording reaches the app as an empty buffer, in the same callback as the sound.
  startRecord: ({ successCb, errorCb }) =>
    record((frame) => successCb(frame === 'end' ? new ArrayBuffer(0) : frame), errorCb),
  stopRecord,
  getFileOrDirectoryEntry: resolveEntry,
  unlinkFile: removeFile,
  setToken: () => undefined,
  setLanguage: () => undefined,
  logout: () => undefined,
  // The page stays loaded; the app just hears that it went to the background.
  exitApp: () => raise('pause'),
  clearClipboard: () => {
    state.clipboard = ''
  },
  getClipboardContent: () => state.clipboard,
  showPermissionText: () => undefined,
  loginWithWXWork: vouch('wxwork-code'),
  loginWithWechat: vouch('wechat-code'),
}

/** HarmonyOS keeps its files behind handlers, where the others have plug-ins. */
const onHarmony: Record<string, Handler> = {
  startDownload,
  // Without the sizes of files.
  getFileOrDirectoryEntry: async (path) => {
    const { name, isFile, path: own } = await resolveEntry(path)
    return { name, isFile, path: own }
  },
  accessSyncFile: async (path) => ((await findFile(path)) ? nameOf(path) : Promise.reject(new Error('NOT_FOUND_ERR'))),
  getUserNotificationStatus: () => (state.notificationsAllowed ? '1' : '0'),
  // Opening the settings counts as allowing, so the next getUserNotificationStatus answers "1".
  openNotificationSetting: () => {
    state.notificationsAllowed = true
  },
  getLocation: () => state.position,
  scanCode: ({ prompt }) => scan(prompt),
  // Without void the handler would answer with the new length of the list.
  shareApi: (message) => void state.shared.push({ client: message.platform, message }),
}

/** Nobody is promised an answer of these. */
const SILENT =
  /^(set(WaterMask|StatusBar|Volume|Language|OnTop)|statusBar|fullScreen|colseNative|clear|unlink|showPermission|stopRecord|logout|saveImageByUrl)/

/** A promise in a later turn; the log tells what was asked. */
const asked = (name: string, handler: Handler) => async (argument: unknown) => {
  // Logged before the wait, so the log keeps the order of asking even when handlers take different
  // times.
  calls.push({ name, args: argument })
  await wait(0)
  const answer = await handler(argument)
  // The handler has run by now, and only its answer is held back: awaiting setLanguage never goes
  // on, while setToken, which the pattern doesn't match, settles. A handler that fails still
  // rejects, silent or not.
  return SILENT.test(name) ? new Promise(() => undefined) : answer
}
export const handlers = Object.fromEntries(
  Object.entries({ ...common, ...(kind === 'harmony' && onHarmony) }).map(([name, handler]) => [
    name,
    asked(name, handler),
  ]),
)
