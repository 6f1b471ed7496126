import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { encrypt } from '@/common/platform/cipher'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PluginCallOptions } from '@/contracts/bridge'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
const platform = vi.hoisted(() => ({ isAndroid: false, isWechat: false }))
vi.mock('@/common/platform/platform', async (original) => ({
  ...(await original<object>()),
  get isAndroid() {
    return platform.isAndroid
  },
  get isWechat() {
    return platform.isWechat
  },
}))
window.mrlEdition = { key: '0123456789abcdef' }
URL.createObjectURL ??= () => 'blob:1'
URL.revokeObjectURL ??= () => undefined

const { default: ImageUploader } = await import('./ImageUploader.vue')
const MEGABYTE = 1024 * 1024

beforeEach(() => {
  vi.mocked(dispatch).mockReset()
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '0' })
})
afterEach(() => {
  platform.isAndroid = false
  delete (window as { Utils?: unknown }).Utils
})

/** A page that holds the list, as hosts do. */
function place(props: Record<string, unknown> = {}) {
  const field = mount(ImageUploader, {
    props: {
      maxCount: 3,
      maxSize: 5 * MEGABYTE,
      ...props,
      onUpdateFilesPath: (filesPath: string[]) => field.setProps({ filesPath }),
    },
  })
  const pick = async (size = 100) => {
    const file = new File(['x'], 'a.png', { type: 'image/png' })
    Object.defineProperty(file, 'size', { value: size })
    const input = field.get<HTMLInputElement>('input')
    Object.defineProperty(input.element, 'files', { value: [file], configurable: true })
    await input.trigger('change')
    await flushPromises()
  }
  return {
    field,
    pick,
    list: () => field.props('filesPath') as string[],
    shown: () => field.findAll('.van-uploader__preview').length,
    remove: (at: number) => field.findAll('.van-uploader__preview-delete')[at]!.trigger('click'),
  }
}
const answers = (...paths: string[]) =>
  paths.forEach((path) => vi.mocked(dispatch).mockResolvedValueOnce([{ id: path, path }] as never))

test('a failed picture goes, with a message, and another one removed later is the right one', async () => {
  const { field, pick, list, shown, remove } = place()
  answers('default/a.png')
  await pick()
  vi.mocked(dispatch).mockRejectedValueOnce({ status: 500 })
  await pick()
  expect([shown(), vi.mocked(showFailure).mock.calls.length]).toEqual([1, 1])
  answers('default/b.png', 'default/c.png')
  await pick()
  await pick()
  expect(field.get<HTMLElement>('.van-uploader__input-wrapper').element.style.display).toBe('none')
  await remove(1)
  expect(list().map((address) => address.slice(-5))).toEqual(['a.png', 'c.png'])
  expect([shown(), field.emitted('updateFileObj')!.pop()]).toEqual([2, [{}]])
})

test.each([
  [10 * MEGABYTE, 11 * MEGABYTE, /10\.0m$/],
  [5 * MEGABYTE, 6 * MEGABYTE, /5\.0m$/],
])('up to %i bytes: more is refused before it is sent', async (maxSize, size, message) => {
  const { pick, shown } = place({ maxSize })
  await pick(size)
  expect(toast).toHaveBeenLastCalledWith(expect.stringMatching(message))
  expect([shown(), vi.mocked(dispatch).mock.calls.length]).toEqual([0, 0])
})

test.each([
  ['7', /p\.png\?source=2&configId=7$/],
  [undefined, /p\.png$/],
])('the address of a picture in the cloud says which store holds it: %s', async (configId, address) => {
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  const { pick, list } = place()
  vi.mocked(dispatch).mockResolvedValueOnce([{ id: '1', path: encrypt('default/p.png'), configId }] as never)
  await pick()
  expect(vi.mocked(dispatch).mock.lastCall![0]).toBe('uploadParseFileAPIForCloud')
  expect(list()[0]).toMatch(address)
})

test('the default picture takes the first place, and its removal takes the address that stood there', async () => {
  const { field, list, shown, remove } = place({ filesPath: ['http://a/1.png', 'http://a/2.png'] })
  await field.setProps({ defaultPath: 'http://a/new.png' })
  expect([shown(), field.get('img').attributes('src')]).toEqual([2, 'http://a/new.png'])
  await remove(0)
  expect(list()).toEqual(['http://a/2.png'])
})

test("in the container its own picker is asked; the same phone's browser takes the file itself", async () => {
  platform.isAndroid = true
  expect(place().field.find('input').exists()).toBe(true)

  Object.assign(window, { Utils: {} })
  const { field, list, shown } = place()
  expect(field.find('input').exists()).toBe(false)
  const ask = async (...told: string[]) => {
    vi.mocked(dispatch).mockResolvedValueOnce(undefined as never)
    await field.get('button.add').trigger('click')
    const { androidSuc } = vi.mocked(dispatch).mock.lastCall![2] as unknown as PluginCallOptions
    const masks = told.map((answer) => {
      androidSuc!(answer)
      return useSysStore().loading
    })
    await flushPromises()
    return [...masks, useSysStore().loading]
  }
  expect(await ask('-1')).toEqual([false, false])
  expect(await ask('1', '0')).toEqual([true, true, false])
  expect([shown(), vi.mocked(toast).mock.calls.length > 0]).toEqual([0, true])
  expect(
    (
      await ask('1', JSON.stringify([[{ id: '1', path: 'default/big.png', thumbnailPath: 'default/small.png' }]]))
    ).pop(),
  ).toBe(false)
  expect([shown(), list()[0]]).toEqual([1, expect.stringMatching(/small\.png$/)])
})
