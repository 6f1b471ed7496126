import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PluginCallOptions } from '@/contracts/bridge'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/platform/platform', async (original) => ({ ...(await original<object>()), isIOS: true }))
window.mrlEdition = { key: '0123456789abcdef' }

const { pickPhoto } = await import('./storePicture')
const { pickFiles } = await import('./pickFiles')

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
