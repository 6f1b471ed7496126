import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PluginCallOptions } from '@/contracts/bridge'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/platform/platform', async (original) => ({ ...(await original<object>()), isIOS: true }))
window.mrlEdition = { key: '0123456789abcdef' }

const { pickPhoto } = await import('./storePicture')
const { pickFiles } = await import('./pickFiles')
const { pickVideo } = await import('../videos/pickVideo')

test('iPhones are asked and heard too, where "0" is the beginning', async () => {
  const picture = pickPhoto()
  const { iosParams, iosSuc } = vi.mocked(dispatch).mock.lastCall![2] as unknown as PluginCallOptions
  expect(iosParams).toEqual([expect.objectContaining({ type: 'photo', canSelNum: 1 })])
  iosSuc!('0')
  expect(useSysStore().loading).toBe(true)
  iosSuc!({ id: '1', path: 'default/a.png', thumbnailPath: '<null>' })
  expect(await picture).toMatchObject({ id: '1', path: 'default/a.png' })
  await vi.waitFor(() => expect(useSysStore().loading).toBe(false))
})

test('a picker that was only closed says nothing: whoever touches the page again may open the next one, and a late file counts', async () => {
  vi.useFakeTimers()
  const [take, left] = [vi.fn(), vi.fn()]
  void pickFiles([], [], take).then(left)
  const { iosSuc } = vi.mocked(dispatch).mock.lastCall![2] as unknown as PluginCallOptions
  const touch = () => document.dispatchEvent(new Event('pointerdown'))
  // The second of two quick taps opens no other picker.
  touch()
  await vi.advanceTimersByTimeAsync(1000)
  expect(left).not.toHaveBeenCalled()
  touch()
  await vi.advanceTimersByTimeAsync(0)
  expect(left).toHaveBeenCalledOnce()
  iosSuc!({ id: '2', path: 'default/b.png' })
  expect(take).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

test('nobody can send a text while its video waits for a cover; one without a cover goes in all the same', async () => {
  vi.useFakeTimers()
  const put = vi.fn()
  void pickVideo(put)
  const { iosSuc } = vi.mocked(dispatch).mock.lastCall![2] as unknown as PluginCallOptions
  const state = () => [put.mock.calls.map(([{ poster }]) => (poster as string).slice(-5)), useSysStore().loading]
  const send = async (path: string, uploadReource: string, wait = 0) => {
    iosSuc!({ id: path, path, uploadReource })
    await vi.advanceTimersByTimeAsync(wait)
  }
  await send('default/v.mp4', 'video')
  expect(state()).toEqual([[], true])
  await send('default/v.jpg', 'videoCover')
  expect(state()).toEqual([['v.jpg'], false])
  await send('default/w.mp4', 'video', 3000)
  expect(state()).toEqual([['v.jpg', ''], false])
  vi.useRealTimers()
})
