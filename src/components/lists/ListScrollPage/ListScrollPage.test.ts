/*
 * Feeds two list pages with a stubbed `getList` and checks when they load and which texts and
 * header they show. The first test pulls the list down with touch events to go from a failure to
 * an empty list to rows.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import DirectorListScrollPage from '@/components/lists/DirectorListScrollPage/DirectorListScrollPage.vue'
import ListScrollPage from './ListScrollPage.vue'

beforeEach(() => void Object.assign(root, { initLoading: true, loaded: false }))

const slots = { top: '<b>top</b>' }

test('a list that failed or is empty can be pulled down, and its header is shown with rows only', async () => {
  const getList = vi
    .fn()
    .mockRejectedValueOnce({ status: 500, body: {}, data: {} })
    .mockResolvedValueOnce({ items: [] })
    .mockResolvedValue({ items: [{ id: 'a', name: '安全' }] })
  const list = mount(ListScrollPage, { props: { getList }, slots, attachTo: document.body })
  const texts = []
  for (let times = 0; times < 3; times++) {
    await flushPromises()
    texts.push(list.text())
    const wrapper = list.get('.list-wrapper')
    // The move to 60 starts the pull; at 200 the content stands 54 + (200 - 108) / 4 = 77 px down,
    // past the threshold of 54, so lifting the finger refreshes.
    for (const [name, clientY] of [
      ['touchstart', 0],
      ['touchmove', 60],
      ['touchmove', 200],
    ] as const)
      await wrapper.trigger(name, { touches: [{ clientX: 0, clientY }] })
    await wrapper.trigger('touchend', { touches: [] })
    // A new pull begins only in the idle state, which returns 300 ms after the refresh has
    // finished.
    await new Promise((resolve) => setTimeout(resolve, 350)) // The content goes back to its place.
  }
  expect(texts).toEqual([expect.stringContaining('加载失败'), t('mrl.113470'), expect.stringMatching(/top安全/)])
  list.unmount()
})

test("the director's list waits where it is told to, and keeps its header over an empty list", async () => {
  const getList = vi.fn(async () => ({ items: [] }))
  const list = mount(DirectorListScrollPage, { props: { getList, isFirstLoad: false }, slots })
  expect(getList).not.toHaveBeenCalled()
  await list.vm.getListAction(1)
  await flushPromises()
  expect(getList).toHaveBeenCalledWith({ page: 1, pageSize: 10 })
  // The exact match proves the header is there with no rows, unlike in the list above.
  expect(list.text()).toBe(`top${t('mrl.113470')}`)
})
