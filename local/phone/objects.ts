/*
 * Gives the page the native objects through which the app calls its phone. Android comes in
 * through exec with a service and an action; iOS and HarmonyOS get objects on the window, each
 * with its own order of arguments. Behind them stand the same workers: the table byName, uploads,
 * the video player, the live plug-in and the voice. So a new entry in byName reaches all three
 * phones, unless the HarmonyOS filter leaves it out.
 */
import type { MediaPickItem } from '@/contracts/media'
import { type Answer, answerWith, calls, kind, later } from './device'
import { networkType } from './network'
import { openWebView } from './pages'
import { pickAndUpload } from './picker'
import { command, commandNames } from './player'
import { whenReady } from './ready'
import { keepPicture, state } from './state'
import { liveCommand } from './live'
import { recognise, record } from './voice'

/**
 * What a call returns goes to the success callback, and what it throws or rejects with goes to the
 * failure callback, both through answerWith.
 */
type Call = (list: unknown[]) => unknown

/** A face, as far as the phone's camera sees one. */
function facePhoto(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 240, height: 320 })
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#c9a98a'
  pen.fillRect(40, 40, 160, 220)
  // Cuts off the "data:image/jpeg;base64," in front, so the app gets bare base64.
  return canvas.toDataURL('image/jpeg').split(',')[1]!
}

/** What the app asks by the entry's own name, the same on all phones. */
const byName: Record<string, Call> = {
  // An entry that does nothing still answers with success, whereas a name missing from the table
  // fails.
  showPermissionText: () => undefined,
  setToken: () => undefined,
  storageSaveNativeCache: () => undefined,
  statusBarShowsHide: () => undefined,
  androidInput: () => undefined,
  androidSVMask: () => undefined,
  androidEndUrl: () => undefined,
  // The app gets the text "true" or "false", not a boolean.
  androidJudgeNet: () => String(networkType() !== 'none'),
  resizeActivity: () => undefined,
  splashHide: () => undefined,
  isGoHomeDesktop: () => '1',
  // A refused camera is no failure here: the word "error" comes through the success callback.
  faceDetectLogin: () => (state.camera ? facePhoto() : 'error'),
  visitUrl: ([url, title]) => openWebView({ url: String(url), title: String(title ?? url) }),
  savePhotoToDICM: ([path]) => keepPicture(path),
  saveImageByUrl: ([address]) => keepPicture(address),
  androidStartShareFunc: () => state.launch,
  // With no launch address iOS calls failure, while the Android entry above hands over the empty
  // value as a success.
  iosStartShareFunc: () => state.launch || Promise.reject(new Error('no launch address')),
  iosClearShareFunc: () => {
    state.launch = ''
  },
  pasteboardSet: ([text]) => {
    state.clipboard = String(text)
  },
  clearNotificationsAndIconBadges: () => {
    state.push.badge = 0
  },
}

function run(table: Record<string, Call>, name: string, list: unknown[], success?: Answer, failure?: Answer): void {
  // Logged at once, before the answer's later turn, and also for names the phone doesn't know.
  calls.push({ name, args: list })
  answerWith(
    () => (table[name] ? table[name](list) : Promise.reject(new Error(`the phone knows no "${name}"`))),
    success,
    failure,
  )
}
const ignore = () => undefined

const media = (list: unknown[], success: Answer = ignore, failure: Answer = ignore) =>
  pickAndUpload(list as MediaPickItem[], success, failure)
/** Recorded with the camera: the cover's item says only where to. */
const shortVideo = (list: unknown[], success?: Answer, failure?: Answer) => media(list.slice(0, 1), success, failure)

type Service = (action: string, list: unknown[], success?: Answer, failure?: Answer) => unknown
const SERVICES: Record<string, Service> = {
  AndUtilPlugin: (action, list, success, failure) => run(byName, action, list, success, failure),
  ToastUtils: ignore,
  MediaPlugin: (action, list, success, failure) =>
    (action === 'openShortVideo' ? shortVideo : media)(list, success, failure),
  VideoPlugin: command,
  // liveCommand keeps the callback for later messages and calls it unasked, so there has to be a
  // function.
  LivePlugin: (action, list, success = ignore) => liveCommand(action, list, success),
  VoiceAsPlugin: (action, _list, success = ignore) => recognise(action, success),
}

/** Android's services, behind the ready channel. */
export function exec(service: string, action: string, list: unknown[], success?: Answer, failure?: Answer): void {
  whenReady(() => {
    // AndUtilPlugin is left out because run logs it under the bare action; logging here too would
    // count the call twice. Others carry their service, as in "MediaPlugin.openShortVideo".
    if (service !== 'AndUtilPlugin') calls.push({ name: `${service}.${action}`, args: list })
    later(
      () =>
        void (SERVICES[service]
          ? SERVICES[service](action, list, success, failure)
          : failure?.(`no service ${service}`)),
    )
  })
}

const isVoice = (action: string) => /^(start|stop)(Wakeup|Asr)$/.test(action)
const Utils: Window['Utils'] = {
  execNative(action, list, success = ignore, failure) {
    // Wake word and speech recognition share this entrance with the plain calls but give results
    // again and again, so they go to recognise and not through run, which answers once.
    if (!isVoice(action)) return run(byName, action, list, success, failure)
    calls.push({ name: action, args: list })
    later(() => void recognise(action, success))
  },
}

function onIOS(): Partial<Window> {
  return {
    Utils,
    Camera: {
      // The action is ignored on iOS: a first item with picUrl, the cover's address, means a short
      // video, and anything else is an ordinary upload.
      callNative: (success, failure, _action, items) =>
        ((items[0] as MediaPickItem).picUrl ? shortVideo : media)(items, success, failure),
    },
    Videoplugin: {
      execNative(action, list, success, failure) {
        calls.push({ name: `VideoPlugin.${action}`, args: list })
        command(action, list, success, failure)
      },
    },
    Gensee: {
      // Here the callbacks come first and the method last, the reverse of the other objects.
      openGensee(success, _failure, list, method) {
        calls.push({ name: `LivePlugin.${method}`, args: list })
        later(() => void liveCommand(method, list, success))
      },
    },
  }
}

/**
 * btoa takes text whose characters are at most 255, so every byte becomes one character first: the
 * bytes 1, 2, 3 give "AQID".
 */
const base64 = (bytes: ArrayBuffer) =>
  btoa(Array.from(new Uint8Array(bytes), (byte) => String.fromCharCode(byte)).join(''))

function onHarmony(): Partial<Window> {
  // An older one: the rest came later, or is a handler.
  const names = Object.keys(byName).filter((name) => !['faceDetectLogin', 'saveImageByUrl'].includes(name))
  // HarmonyOS has a function for each name instead of one entrance that takes the name as an
  // argument.
  const harmony = Object.fromEntries(
    names.map((name) => [
      name,
      (list: unknown, success?: Answer, failure?: Answer) => run(byName, name, list as unknown[], success, failure),
    ]),
  )
  const harmonyVideo = Object.fromEntries(
    commandNames.map((name) => [
      name,
      (list: unknown, success?: Answer, failure?: Answer) => {
        calls.push({ name: `VideoPlugin.${name}`, args: list })
        command(name, list as unknown[], success, failure)
      },
    ]),
  )
  return {
    Utils,
    harmonyVideo,
    harmony: {
      ...harmony,
      initUi: (list, success, failure) => media(list as unknown[], success, failure),
      openShortVideo: (list, success, failure) => shortVideo(list as unknown[], success, failure),
      statusBarHide: ignore,
      // Sound goes out as base64 text, unlike the raw buffers of the startRecord handler, and the
      // end as the word "end".
      startPcmRecord: (_list, frame = ignore, error = ignore) =>
        later(() => record((part) => frame(part === 'end' ? part : base64(part)), error)),
      // Answers directly with JSON text, without callbacks or an entry in the log.
      getLocation: () => JSON.stringify(state.position),
    },
  }
}

/**
 * Android gets no objects from here, as its calls come in through exec.
 */
export const pageObjects = (): Partial<Window> => (kind === 'ios' ? onIOS() : kind === 'harmony' ? onHarmony() : {})
