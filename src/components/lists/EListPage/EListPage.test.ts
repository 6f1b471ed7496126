/*
 * Mounts the list page with a mocked reload hook and counts how often it asks for rows. The mock
 * plays the block around the list: it says whether there is one and keeps the list's reload
 * function for the test to call.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import EListPage from './EListPage.vue'

/**
 * `vi.mock` is moved above the imports, so what its factory uses must be hoisted along with it.
 */
const frame = vi.hoisted(() => ({ reload: undefined as (() => unknown) | undefined, isThere: false }))
vi.mock('@/components/frame/LazyComponent/reload', () => ({
  onReload(load: () => unknown) {
    frame.reload = load
    return frame.isThere
  },
}))

test.each([
  [false, true],
  [true, false],
])('within a block: %s; can be pulled down by itself: %s', async (isInBlock, canPull) => {
  // Must be set before mounting, as the list gets its answer when it calls `onReload`.
  frame.isThere = isInBlock
  const getList = vi.fn(async () => ({ items: [{ id: 1, name: '安全' }] }))
  const list = mount(EListPage, { props: { getList }, attachTo: document.body })
  await flushPromises()
  expect(list.text()).toContain('安全')
  const area = list.get('.area')
  const at = (clientY: number) => ({ touches: [{ clientX: 0, clientY }] })
  await area.trigger('touchstart', at(0))
  await area.trigger('touchmove', at(60))
  await area.trigger('touchmove', at(200))
  await area.trigger('touchend', { touches: [] })
  await flushPromises()
  // One call is the first load, the second comes from the pull. Within a block the same gesture
  // asks for nothing.
  expect(getList).toHaveBeenCalledTimes(canPull ? 2 : 1)
  await frame.reload?.()
  expect(getList).toHaveBeenCalledTimes(canPull ? 3 : 2)
  list.unmount()
})

test('a preview shows one page and says that there is more', async () => {
  const getList = vi.fn(async () => ({ items: [{ id: 1 }], recordCount: 25 }))
  const list = mount(EListPage, { props: { getList, preview: true } })
  await flushPromises()
  // With 1 of 25 rows there would be more to ask for, yet a preview ends after its first request.
  await list.vm.onLoad()
  expect([getList.mock.calls.length, list.vm.finished]).toEqual([1, true])
  expect(list.get('.list-end').text()).toBe('预览仅展示部分内容')
})
