/*
 * Holds the handlers for general app calls: session token, status bar, splash screen, saving
 * pictures, sharing and the like. Each handler gets one argument object and chooses the way into
 * the container by `kind`: `exec` on Android, `window.Utils` on iOS, `window.harmony` or
 * `callHandler` on HarmonyOS. Most entries come from `plain`, which passes name and list through
 * unchanged; the functions written out differ in route, list or answer.
 */
import { settings } from '@/common/settings/settings'
import type { PluginMethod } from '@/contracts/bridge'
import { callHandler } from '../callHandler'
import { whenReady } from '../container'
import { exec } from '../exec'
import type { PhoneKind } from '../platforms'
import type { PluginMethodArgs, PluginTable } from './table'
import { explainPermission } from './permission'

/**
 * Null and undefined become an empty list, a single value a list of one; 0 and false are kept as
 * values, so 0 gives [0].
 */
const listOf = (params: unknown): unknown[] => (Array.isArray(params) ? params : params == null ? [] : [params])

/** The container does the whole work under the entry's own name. */
const plain =
  (name: PluginMethod, ...only: PhoneKind[]) =>
  ({ kind, params, resolve, reject }: PluginMethodArgs): void => {
    // On another kind of phone the call ends here with neither `resolve` nor `reject`.
    if (only.length && !only.includes(kind)) return
    const list = listOf(params)
    if (kind === 'android') exec('AndUtilPlugin', name, list, resolve, reject)
    else if (kind === 'ios') window.Utils?.execNative(name, list, resolve, reject)
    else if (window.harmony?.[name]) window.harmony[name](list, resolve, reject)
    // An older container: whoever asks would wait for ever.
    else reject()
  }

/**
 * Serves Android and iOS only, since the function below takes HarmonyOS out first.
 */
const saveImage = plain('saveImageByUrl')
/** HarmonyOS has a handler of the promise bridge for it. */
function saveImageByUrl(args: PluginMethodArgs): void {
  if (args.kind === 'harmony') callHandler('saveImageByUrl', args.params).then(args.resolve, args.reject)
  else saveImage(args)
}

/**
 * The first entry names the action and also stays in the list that is sent along.
 */
function voiceAs({ kind, params, resolve, reject }: PluginMethodArgs): void {
  const list = listOf(params)
  const action = String(list[0])
  whenReady(() => {
    if (kind !== 'android') return window.Utils?.execNative(action, list, resolve, reject)
    // Has to come before `exec`, so that the explanation is there when the system asks for the
    // microphone.
    explainPermission('voice')
    exec('VoiceAsPlugin', action, list, resolve, reject)
  })
}

/** Tells the container who is signed in: the caller's list and the app's version. */
function setCookie({ kind, params, resolve, reject }: PluginMethodArgs): void {
  // Without a list nothing is sent and the caller gets no answer, only this warning, which says to
  // use a phone.
  if (!Array.isArray(params)) return console.warn('请使用手机')
  // A new list, so the caller's own does not grow by a version with each call; the version is the
  // last entry.
  const list = [...params, settings().global.version]
  // Passes no callbacks, so on iOS the caller hears nothing back.
  if (kind === 'ios') window.Utils?.execNative('setToken', list)
  else if (kind === 'harmony')
    callHandler('setToken', list).then(
      () => resolve(),
      () => reject(),
    )
  else
    exec(
      'AndUtilPlugin',
      'setToken',
      list,
      () => resolve(),
      () => reject(),
    )
}

/**
 * A truthy first entry gives a black bar with light text above the page; otherwise the page
 * reaches under the bar. Only Android answers.
 */
function statusBarShowsHide({ kind, params, resolve, reject }: PluginMethodArgs): void {
  const list = listOf(params)
  if (kind === 'android')
    exec(
      'AndUtilPlugin',
      'statusBarShowsHide',
      list,
      () => resolve(),
      () => reject(),
    )
  else if (kind === 'harmony') window.harmony?.statusBarHide?.(list)
  else
    window.mrlContainer?.plugins?.statusBar.set(
      list[0]
        ? { backgroundColor: '#000000', lightText: true, overlaysPage: false }
        : { lightText: false, overlaysPage: true },
    )
}

/**
 * `plain` sends the name it is given, not the key, and its type accepts any method name, so both
 * must be kept equal by hand.
 */
export const appMethods: PluginTable = {
  voiceAs,
  setCookie,
  statusBarShowsHide,
  storageSaveNativeCache: plain('storageSaveNativeCache'),
  splashHide: plain('splashHide'),
  resizeActivity: plain('resizeActivity'),
  isGoHomeDesktop: plain('isGoHomeDesktop'),
  faceDetectLogin: plain('faceDetectLogin'),
  visitUrl: plain('visitUrl'),
  savePhotoToDICM: plain('savePhotoToDICM'),
  saveImageByUrl,
  androidInput: plain('androidInput', 'android'),
  androidSVMask: plain('androidSVMask', 'android'),
  androidEndUrl: plain('androidEndUrl', 'android'),
  androidJudgeNet: plain('androidJudgeNet', 'android'),
  androidStartShareFunc: plain('androidStartShareFunc', 'android'),
  iosStartShareFunc: plain('iosStartShareFunc', 'ios'),
  iosClearShareFunc: plain('iosClearShareFunc', 'ios'),
}
