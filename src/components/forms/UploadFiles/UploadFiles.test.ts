/*
 * Drives the upload button as the phone would: a click makes it dispatch a call whose options
 * carry callbacks, and the tests answer through those callbacks. What follows is read in three
 * places: the events the button emits, the events on the bus and the mask in root.loaded.
 * Dispatch, toasts and navigation are mocked, so no picker opens. The bus record, the mocks and
 * the cloud setting are shared and put back before each test.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { encrypt } from '@/common/platform/cipher'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PluginCallOptions } from '@/contracts/bridge'
import type { MediaPickItem } from '@/contracts/media'
import UploadKnowledge from '@/components/social/UploadKnowledge/UploadKnowledge.vue'
import { pickItems } from './pickItems'
import UploadFiles from './UploadFiles.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn() }))
// Has to be the key that the encrypted paths below are made with, or they wouldn't come back
// readable.
window.mrlEdition = { key: '0123456789abcdef' }

/**
 * The listeners are added once and keep pushing into this very array, so it is emptied in place
 * between tests, not replaced.
 */
const heard: unknown[][] = []
for (const name of [
  'start-upload',
  'upload-fail',
  'upload-video',
  'upload-img-success',
  'upload-video-success',
] as const)
  bus.on(name, (...args: unknown[]) => heard.push([name, ...args]))
beforeEach(() => {
  heard.length = 0
  vi.mocked(dispatch).mockClear()
  vi.mocked(toast).mockClear()
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '0' })
})

/**
 * Mounts the button, clicks it and hands back the options of the last dispatched call, or
 * undefined if there was none. An opening that is expected to be refused must come first in its
 * test, since a call from an earlier opening would still be the last one.
 */
async function open(props = {}) {
  const button = mount(UploadFiles, { props: { uploadTypes: 'photo,video,file', ...props } })
  await button.trigger('click')
  const [, , options] = (vi.mocked(dispatch).mock.lastCall ?? []) as unknown as [
    string,
    string,
    PluginCallOptions | undefined,
  ]
  return { button, options }
}
/**
 * A list within a list, as JSON text; the reader takes the first record of the inner list.
 */
const uploaded = (filename: string, path: string) => JSON.stringify([[{ id: '1', filename, path }]])

test('the items of each phone, in their order', () => {
  const types = (items: MediaPickItem[]) =>
    items.map(({ type, requiredTransform = false }) => [type, requiredTransform])
  expect(types(pickItems({ uploadTypes: 'photo' }, false))).toEqual([['photo', false]])
  // The order is photo, video, file, whatever order the types are asked in. Off the iPhone a photo
  // carries no requiredTransform, even when transforming is wanted.
  expect(types(pickItems({ uploadTypes: 'video,photo', needTransform: true }, false))).toEqual([
    ['photo', false],
    ['video', true],
  ])
  expect(types(pickItems({ uploadTypes: 'photo,video,file', needTransform: true }, true))).toEqual([
    ['photo', true],
    ['video', true],
    ['file', false],
  ])
  expect(pickItems({ uploadTypes: 'photo', photoExtraParams: { num: 3, imgSizeLimit: 1 } }, false)[0]).toMatchObject({
    num: 3,
    imgSizeLimit: 1,
  })
})

// The kind comes from the ending of the name, so "gift-list.pdf" is no picture. A picture's path
// is decrypted when the cloud is on; a video's when it lacks a video ending, cloud or not; a plain
// file's path stays as sent.
test.each([
  ['a picture', 'A.JPG', 'default/a.jpg', false, 'image', 'default/a.jpg'],
  ['a picture of the cloud', 'a.png', encrypt('default/a.png', '0123456789abcdef'), true, 'image', 'default/a.png'],
  ['a video', 'a.mp4', encrypt('default/a', '0123456789abcdef'), false, 'video', 'default/a'],
  ['a video in the clear', 'a.mp4', 'default/a.mp4', true, 'video', 'default/a.mp4'],
  ['a file named like a picture', 'gift-list.pdf', 'ciphered', true, 'file', 'ciphered'],
  ['a file named like a video', 'mp4-notes.docx', 'ciphered', true, 'file', 'ciphered'],
])('%s', async (_, filename, sent, isCloud, typeForFE, path) => {
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: isCloud ? '1' : '0' })
  const { button, options } = await open()
  options!.androidSuc!(uploaded(filename, sent))
  const event = { image: 'upload-img-success', video: 'upload-video-success', file: 'upload-file-success' }[typeForFE]!
  expect(button.emitted(event)).toEqual([[{ id: '1', filename, path, typeForFE }]])
  expect(heard.map(([name]) => name)).toEqual(typeForFE === 'file' ? [] : [event])
})

test('the mask stands from the beginning of an upload to its end, however that comes', async () => {
  // Before the button is mounted, so that the timer which ends the mask is a fake one too.
  vi.useFakeTimers()
  const { button, options } = await open()
  expect([root.loaded, button.emitted('call-plugin')]).toEqual([false, [[]]])
  const busyAfter = (tell: () => void) => {
    tell()
    return root.loaded
  }
  expect(busyAfter(() => options!.androidSuc!('1'))).toBe(true)
  expect(busyAfter(() => options!.androidSuc!('{"videoProgress": 40}'))).toBe(true)
  expect(busyAfter(() => options!.androidSuc!('not json'))).toBe(true)
  // The same 0 means a failure on Android and the beginning on an iPhone, whose failures come
  // through iosFailed.
  expect(busyAfter(() => options!.androidSuc!({ value: '0' }))).toBe(false)
  expect(busyAfter(() => options!.iosSuc!('0'))).toBe(true)
  expect(busyAfter(() => options!.iosFailed!('lost'))).toBe(false)
  expect(busyAfter(() => options!.androidSuc!(1))).toBe(true)
  expect(button.emitted('upload-fail')).toHaveLength(2)
  button.unmount()
  // The upload begun last gets no answer and its button is gone, yet the mask falls within 30
  // seconds. No further upload-fail is heard for it.
  expect(busyAfter(() => vi.advanceTimersByTime(30_000))).toBe(false)
  expect(heard).toEqual([
    ['start-upload', true],
    ['upload-video', { videoProgress: 40 }],
    ['upload-fail', true],
    ['start-upload', true],
    ['upload-fail', true],
    ['start-upload', true],
  ])
  vi.useRealTimers()
})

test('a full page opens no picker, and more than it takes are dropped', async () => {
  expect((await open({ selectedCount: 9, maxSelectCount: 9 })).options).toBeUndefined()
  // There is room for one and two arrive: neither is emitted. Together with the refused opening
  // above that makes two toasts.
  const { button, options } = await open({ selectedCount: 8, maxSelectCount: 9 })
  options!.iosSuc!([
    { id: '1', filename: 'a.png', path: 'a' },
    { id: '2', filename: 'b.png', path: 'b' },
  ])
  expect(button.emitted('upload-img-success')).toBeUndefined()
  expect(toast).toHaveBeenCalledTimes(2)
})

test('the picture that comes after a video is its cover, and no file that was chosen', async () => {
  const { button, options } = await open({ selectedCount: 0, maxSelectCount: 1 })
  options!.androidSuc!(uploaded('a.mp4', 'default/a.mp4'))
  // The page counts the video now and is full, so the picture that follows would be one too many
  // if it counted as chosen. It still goes out on the bus, but isn't emitted by the button.
  await button.setProps({ selectedCount: 1 })
  options!.androidSuc!(uploaded('a.jpg', 'default/a.jpg'))
  expect([button.emitted('upload-video-success')?.length, button.emitted('upload-img-success')]).toEqual([1, undefined])
  expect(heard.map(([name]) => name)).toEqual(['upload-video-success', 'upload-img-success'])
})

test('knowledge takes the video, not the cover that an iPhone sends after it', async () => {
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  const button = mount(UploadKnowledge, { props: { branchId: '7' } })
  await button.trigger('click')
  // Taken before any answer is given, because the answers dispatch as well and would become the
  // last call.
  const { iosSuc } = vi.mocked(dispatch).mock.lastCall![2] as PluginCallOptions
  iosSuc!({ id: '1', filename: 'a.mp4', path: 'default/a.mp4', configId: '3', uploadReource: 'video' })
  iosSuc!({ id: '2', filename: 'a.png', path: 'default/a.png', configId: '3', uploadReource: 'videoCover' })
  // No uploadReource at all still counts as a video, and a path that already names its configId is
  // stored unchanged.
  iosSuc!({ id: '3', filename: 'b.mp4', path: 'default/b.mp4?configId=4', configId: '3' })
  const calls = vi.mocked(dispatch).mock.calls as unknown as [string, { path: string }][]
  const stored = calls.filter(([name]) => name === 'SET_NEW_KNOWLEDGE_RESOURCE').map(([, { path }]) => path)
  expect(stored).toEqual(['default/a.mp4?source=2&configId=3', 'default/b.mp4?configId=4'])
})
