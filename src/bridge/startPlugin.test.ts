/*
 * Tests through which object each phone's container is asked, and with which arguments, when
 * `startPlugin` gets a name and the lists for Android and iOS. `take` builds a container for one
 * kind of phone whose methods only push their name and arguments to the shared `calls`; `asked`
 * returns them in a form that can be compared. `calls` is emptied before each test, and `take` has
 * to run before the plugin is started, since it sets both the phone's kind and the objects on
 * `window`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { isCloudFileOpen } from '@/common/settings/addresses'
import type { PluginCallOptions, PluginMethod } from '@/contracts/bridge'
import type { Container } from './container'
import { phoneKind, type PhoneKind } from './platforms'
import { startPlugin } from './startPlugin'

vi.mock('./platforms', () => ({ phoneKind: vi.fn() }))
vi.mock('@/common/settings/addresses', () => ({ isCloudFileOpen: vi.fn(() => false) }))

type Call = [name: string, ...args: unknown[]]
const calls: Call[] = []
const note =
  (name: string) =>
  (...args: unknown[]) =>
    void calls.push([name, ...args])

/** A container that only notes what it is asked for. */
function take(kind: PhoneKind): void {
  vi.mocked(phoneKind).mockReturnValue(kind)
  const page = window as unknown as Record<string, unknown>
  // Objects of an earlier kind would stay on `window` and could answer in place of the right ones.
  for (const name of ['Utils', 'Camera', 'Videoplugin', 'Gensee', 'harmony', 'harmonyVideo']) delete page[name]
  window.mrlContainer = {
    exec: note('exec'),
    handlers: { setToken: async (list: unknown) => note('setToken')(list) },
    device: { version: '', model: '' },
  } as unknown as Container
  // Reading any property gives a recorder, so no method has to be listed: `Utils.execNative('a')`
  // is noted as `['Utils.execNative', 'a']`.
  const anything = (name: string) => new Proxy({}, { get: (_, method) => note(`${name}.${String(method)}`) })
  // Android needs no object of its own here; its calls arrive through `exec`.
  const own = { android: [], ios: ['Utils', 'Camera', 'Videoplugin', 'Gensee'], harmony: ['harmony', 'harmonyVideo'] }[
    kind
  ]
  for (const name of own) page[name] = anything(name)
}
/** Without callbacks, which can't be compared. */
const asked = () => calls.map((call) => call.filter((value) => value !== undefined && typeof value !== 'function'))
/**
 * Both phones get the very same object, not two equal ones, which matters where identity is
 * compared.
 */
const both = (list: unknown): PluginCallOptions => ({ androidParams: list, iosParams: list })

beforeEach(() => {
  calls.length = 0
  window._domain_ = 'https://a.example/app/share'
  window.appVersion = '12.6.4'
  vi.spyOn(console, 'info').mockImplementation(() => undefined)
  vi.mocked(isCloudFileOpen).mockReturnValue(false)
})

// `undefined` stands for a device that is no known phone. With the other two only the container is
// missing, which must end the call just as early.
test.each<PhoneKind | undefined>(['android', 'ios', undefined])(
  'a browser on %s does nothing but lower the mask',
  async (kind) => {
    vi.mocked(phoneKind).mockReturnValue(kind)
    for (const name of ['mrlContainer', 'Utils', 'harmony']) delete (window as unknown as Record<string, unknown>)[name]
    // Set to `true` first, so the `false` below can only come from `startPlugin`.
    root.loaded = true
    // Even the name that the table lacks returns quietly, because the container is checked before
    // the table.
    for (const method of ['storageSaveNativeCache', 'openMedia', 'iosVideoBusiness', 'nobody'] as PluginMethod[])
      expect(await startPlugin(method, both([{}, 0]))).toBeUndefined()
    expect(root.loaded).toBe(false)
  },
)

test('an object that this container lacks is no error', async () => {
  take('harmony')
  delete window.harmony
  // There are neither plugins nor handlers. Only `exec` could note a call, and it must not be used
  // as a fallback.
  window.mrlContainer = { exec: note('exec'), handlers: {} } as unknown as Container
  await startPlugin('splashHide')
  await startPlugin('openMedia', both([{ type: 'photo', url: '' }]))
  // `take('harmony')` removed the iOS objects, so an iOS phone now finds none of them either.
  vi.mocked(phoneKind).mockReturnValue('ios')
  for (const name of [
    'statusBarShowsHide',
    'file_applicationStorageDirectory',
    'download_initFileTransfer',
    'iosVideoBusiness',
  ] as const)
    await startPlugin(name, both([1]))
  expect(calls).toEqual([])
})

test('a name that the table lacks is logged', async () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  take('android')
  await startPlugin('nobody' as PluginMethod)
  expect(log).toHaveBeenLastCalledWith('->nobody<- plugin method is not exist')
})

test('HarmonyOS answers the Android callbacks, and a callback that throws stops nothing', async () => {
  take('harmony')
  const log = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const answers: unknown[] = []
  window.harmony = {
    isGoHomeDesktop: (_, success) => {
      success?.('0')
      success?.('1')
    },
  }
  // HarmonyOS isn't iOS, so `androidSuc` is chosen. It throws at the first answer; the wrapper in
  // `startPlugin` catches and logs that, and the second answer still arrives.
  await startPlugin('isGoHomeDesktop', {
    androidSuc(answer) {
      answers.push(answer)
      if (answer === '0') throw new Error('of the page')
    },
    iosSuc: () => answers.push('ios'),
  })
  expect(answers).toEqual(['0', '1'])
  expect(log).toHaveBeenCalledWith('插件问题:', expect.any(Error))
})

const at = 'https://a.example/api/v1/human/file/'
// The address depends on the phone as well as on the item: a photo goes to `upload-file` on
// Android and HarmonyOS, but to `upload-base64` on iOS. The flags of a video pick further
// addresses.
test.each<[PhoneKind, object, string]>([
  ['android', { type: 'photo' }, 'upload-file'],
  ['harmony', { type: 'photo' }, 'upload-file'],
  ['ios', { type: 'photo' }, 'upload-base64'],
  ['android', { type: 'video', fromlearningpackage: true }, 'upload-video'],
  ['ios', { type: 'video', fromlearningpackage: true }, 'upload-cut'],
  ['ios', { type: 'video', onlyAlbumVideo: true }, 'upload-parse-file'],
  ['android', { type: 'file' }, 'upload-cut'],
])('%s uploads %o to its own address', async (kind, item, path) => {
  take(kind)
  // The page leaves `url` empty; the address is filled in on the way to the container.
  await startPlugin('openMedia', both([{ ...item, url: '' }]))
  const items = [{ ...item, url: at + path, keyurl: `${at}upload-transform?fileKey=` }]
  // The same items reach each phone by another door: `exec` on Android, `Camera` on iOS,
  // `harmony.initUi` on HarmonyOS.
  expect(asked().at(-1)).toEqual(
    {
      android: ['exec', 'MediaPlugin', 'initUi', items],
      ios: ['Camera.callNative', 'openCamera', items],
      harmony: ['harmony.initUi', items],
    }[kind],
  )
})

test('with cloud files on, every item goes to the cloud store', async () => {
  vi.mocked(isCloudFileOpen).mockReturnValue(true)
  root.global.currentUser = { rootOrganization: { id: 'c-1' } } as never
  take('ios')
  await startPlugin(
    'openMedia',
    both([
      { type: 'photo', url: '' },
      { type: 'video', onlyAlbumVideo: true, url: '' },
    ]),
  )
  // One address serves both items: their type and flags no longer matter, and the company's id
  // goes along.
  const cloud = {
    url: 'https://a.example/api/v1/tools-center/file-cloud/upload',
    keyurl: 'https://a.example/api/v1/system/file-cloud/check-file-key/',
    useCloudFile: true,
    companyId: 'c-1',
  }
  // The raw call still holds the values that `asked` filters out, so the items stand at index 4
  // and not at 2.
  expect(calls[0]![4]).toEqual([expect.objectContaining(cloud), expect.objectContaining(cloud)])
})

// The version from `window.appVersion` is added as the last entry. Android and HarmonyOS get the
// token with `authorization=` in front, iOS without it, just as the page passed them.
test.each<[PhoneKind, Call]>([
  ['android', ['exec', 'AndUtilPlugin', 'setToken', ['authorization=Bearer__a', 'x', '12.6.4']]],
  ['ios', ['Utils.execNative', 'setToken', ['Bearer__a', 'x', '12.6.4']]],
  ['harmony', ['setToken', ['authorization=Bearer__a', 'x', '12.6.4']]],
])('%s learns who is signed in, and the version', async (kind, call) => {
  take(kind)
  await startPlugin('setCookie', { androidParams: ['authorization=Bearer__a', 'x'], iosParams: ['Bearer__a', 'x'] })
  // Polls, as the call may be noted only after `startPlugin` has resolved.
  await vi.waitFor(() => expect(asked()).toEqual([call]))
})

test('a canvas is saved only when both phones mean the same one', async () => {
  take('android')
  const save = vi.fn(() => Promise.resolve())
  window.mrlContainer!.plugins = { album: { save } } as never
  // Two empty objects look alike but aren't identical, so this tells a comparison by identity from
  // one by content.
  const [canvas, other] = [{}, {}]
  const done = vi.fn()
  // The two canvases differ, so nothing may be saved; a save here would raise the count at the end
  // to two.
  await startPlugin('saveImageDataToLibrary', { androidParams: canvas, iosParams: other })
  await startPlugin('saveImageDataToLibrary', { ...both(canvas), androidSuc: done })
  // Fired by hand, since no real container does it here; the wait below leaves time for a save
  // that starts later.
  document.dispatchEvent(new Event('deviceready'))
  await vi.waitFor(() => expect(done).toHaveBeenCalledOnce())
  expect(save).toHaveBeenCalledOnce()
})

// The last number on a list picks the action, and the values before it are its material: on
// Android `['95', 5]` becomes `seekTo` with `['95']`. Some actions get an argument that wasn't on
// the list: 33 and 34 both call `display`, with 0 and 1, and `true` with 11 reaches `hideDoc` as
// `false`. A code can have another name on each phone, as 66 has. Where the last column is
// `undefined`, the container must not be asked.
test.each<[PhoneKind, PluginMethod, unknown[], Call | undefined]>([
  ['android', 'androidVideoBusiness', ['95', 5], ['exec', 'VideoPlugin', 'seekTo', ['95']]],
  ['ios', 'iosVideoBusiness', ['95', 5], ['Videoplugin.execNative', 'seekTo', ['95']]],
  // Its own name for the start; the code is still on the list when the Android entry passes it on.
  ['harmony', 'androidVideoBusiness', ['{}', 0], ['harmonyVideo.startUp', ['{}']]],
  ['android', 'androidVideoBusiness', [33], ['exec', 'VideoPlugin', 'display', [0]]],
  ['harmony', 'harmonyVideoBusiness', [34], ['harmonyVideo.display', [1]]],
  ['android', 'androidVideoBusiness', ['x', 35], ['exec', 'VideoPlugin', 'courseTimeTip', []]],
  ['ios', 'iosVideoBusiness', ['x', 35], ['Videoplugin.execNative', 'courseTimeTip', ['x']]],
  ['android', 'androidVideoBusiness', ['x', 66], ['exec', 'VideoPlugin', 'enterInteractive', ['x']]],
  ['ios', 'iosVideoBusiness', ['x', 66], ['Videoplugin.execNative', 'showWillEnterInteractiveTip', ['x']]],
  ['ios', 'iosVideoBusiness', ['x', 67], ['Videoplugin.execNative', 'showKnowledgeSegment', ['x']]],
  ['android', 'androidVideoBusiness', [22], undefined],
  ['android', 'iosVideoBusiness', [1], undefined],
  ['android', 'genseeBusiness', ['hello', '7', 2], ['exec', 'LivePlugin', 'chatLive', ['hello', '7']]],
  ['ios', 'genseeBusiness', ['leave', 6], ['Gensee.openGensee', ['leave'], 'backwardAction']],
  ['android', 'genseeBusiness', [true, 11], ['exec', 'LivePlugin', 'hideDoc', [false]]],
  ['android', 'genseeBusiness', [4], undefined],
  ['harmony', 'genseeBusiness', ['x', 2], undefined],
])('%s: %s %o', async (kind, method, list, call) => {
  take(kind)
  await startPlugin(method, both(list))
  // The whole record is compared, so a second call would fail the case as well.
  expect(asked()).toEqual(call ? [call] : [])
})
