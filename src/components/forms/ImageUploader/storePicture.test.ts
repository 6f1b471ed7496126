import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PluginCallOptions } from '@/contracts/bridge'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/platform/platform', async (original) => ({ ...(await original<object>()), isIOS: true }))
window.mrlEdition = { key: '0123456789abcdef' }

const { pickPhoto } = await import('./storePicture')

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
