/*
 * Scrolls a mounted list by setting `scrollTop` and firing the event by hand, then checks
 * remembered places, loading on, the way back to the top and what pages hear. `show` gives the
 * element fixed sizes before it calls `initScroll`, so the furthest `scrollTop` is 3000 - 500 =
 * 2500.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import ListScroll from './ListScroll.vue'

// Places live in the shared root and outlast a list, so each test starts with an empty store.
beforeEach(() => void (root.global.listPageScrollTop = { tabelSelectValueSave: '' }))

async function show(props: Record<string, unknown> = {}) {
  const list = mount(ListScroll, { props, attachTo: document.body })
  const wrapper = list.get('.list-wrapper')
  const element = wrapper.element as HTMLElement
  // The page is 500 px high, the rows 3000.
  Object.defineProperties(element, { clientHeight: { value: 500 }, scrollHeight: { value: 3000 } })
  list.vm.initScroll()
  await flushPromises()
  return {
    list,
    element,
    scroll: async (...tops: number[]) => {
      for (const top of tops) {
        element.scrollTop = top
        await wrapper.trigger('scroll')
      }
    },
  }
}
const remembering = { loadTop: () => {}, saveScrollTop: true, readScrollTop: true }

test('a list that is built anew stands where the member left it, for each tab', async () => {
  const { list, scroll } = await show(remembering)
  await scroll(800)
  list.unmount()
  expect((await show(remembering)).list.vm.scroll?.y).toBe(-800)
  // The tab is part of the key under which a place is saved, so tab 2 has none yet and starts at
  // 0.
  root.global.listPageScrollTop.tabelSelectValueSave = 2
  expect((await show(remembering)).element.scrollTop).toBe(0)
})

test('without a pull nothing is remembered', async () => {
  const { scroll } = await show({ ...remembering, loadTop: undefined })
  await scroll(800)
  expect((await show(remembering)).element.scrollTop).toBe(0)
})

test('the end is asked for once until the page has loaded, and never after the last page', async () => {
  const loadMore = vi.fn()
  const { list, scroll } = await show({ loadMore, loading: false })
  // 1500 px are still left below, far more than the 200 at which a list loads on.
  await scroll(1000)
  expect(loadMore).not.toHaveBeenCalled()
  loadMore.mockImplementation(() => list.setProps({ loading: true }))
  // At 2400 only 100 px are left, so the first event asks; `loading` is then true and holds back
  // the other two.
  await scroll(2400, 2450, 2500)
  expect(loadMore).toHaveBeenCalledTimes(1)
  expect(list.vm.isPullUpLoad).toBe(true)
  await list.setProps({ loading: false })
  expect(list.vm.isPullUpLoad).toBe(false)
  await list.setProps({ loadMoreNot: true })
  // 2400 is a step back from 2500; the step to 2500 reaches the end again, but `loadMoreNot` keeps
  // it from asking.
  await scroll(2400, 2500)
  expect(loadMore).toHaveBeenCalledTimes(1)
})

test.each([
  [true, 0],
  [false, 900],
])('new rows that no pull brought, with finishRefresh %s, leave the list at %i', async (finishRefresh, top) => {
  const { list, element, scroll } = await show({ finishRefresh, loading: false })
  await scroll(900)
  await list.setProps({ loading: true })
  await list.setProps({ loading: false })
  expect(element.scrollTop).toBe(top)
})

test('the way back to the top is offered only on the way back, and not while the list loads', async () => {
  const { list, scroll } = await show({ loading: false })
  const isOffered = () => !list.get('.to-top').classes('hidden')
  await scroll(600, 900, 1200)
  expect(isOffered()).toBe(false)
  await scroll(1100, 1000)
  expect(isOffered()).toBe(true)
  await list.setProps({ loading: true })
  // Still on the way back, so only `loading` can hide the button here.
  await scroll(950)
  expect(isOffered()).toBe(false)
})

test('pages hear where the list stands and which way it goes', async () => {
  const { list, scroll } = await show({ listenScroll: true })
  const heard: number[][] = []
  await list.setProps({
    onScroll: ({ y, movingDirectionY }: { y: number; movingDirectionY: number }) => heard.push([y, movingDirectionY]),
  } as object)
  await scroll(100, 40)
  // Positions are negative from the start: 0 to -100 is direction 1, towards the end, and -100 to
  // -40 is -1.
  expect(heard).toEqual([
    [-100, 1],
    [-40, -1],
  ])
  await list.get('.list-wrapper').trigger('touchstart', { touches: [{ clientX: 0, clientY: 0 }] })
  // `touches` holds the fingers still down; the touch is over only when it is empty.
  await list.get('.list-wrapper').trigger('touchend', { touches: [] })
  expect(list.emitted('touchEnd')).toHaveLength(1)
})
