/*
 * Checks when blocks inside a CubeView ask for their answer: on a new layout, on a page reload and
 * on scrolling. A stubbed IntersectionObserver lets each test decide which row is on the screen,
 * and a small Block records every question by its text. The tests change the layout and loading
 * refs, then read the record, which empties itself at each reading, so the order of the readings
 * matters.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { root } from '@/common/root'
import type { CubeLayout } from '@/contracts/engine'
import CubeView from './CubeView.vue'
import { useBlockAnswer } from './useBlockAnswer'

/** What the browser tells of each observed place. */
const places = new Map<Element, (isIntersecting: boolean) => void>()
beforeEach(() => {
  root.initLoading = true
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(
        private readonly notice: (entries: { isIntersecting: boolean; intersectionRatio: number }[]) => void,
      ) {}
      observe(element: Element) {
        // Keeps the observer's callback under its element, so that a test can later report that
        // place as seen or left.
        places.set(element, (isIntersecting) => this.notice([{ isIntersecting, intersectionRatio: 0 }]))
      }
      disconnect() {}
    },
  )
})
afterEach(() => {
  vi.unstubAllGlobals()
  places.clear()
})

/** Blocks of the older format, which get another key each time they are loaded. */
const layoutOf = (...texts: string[]): CubeLayout => ({
  renderList: texts.map((text, row) => ({
    [`${row}x${row}-0x3`]: { name: 'Block', key: String(Math.random()), extraParam: { text } },
  })),
})

async function draw() {
  const asked: string[] = []
  const Block = defineComponent({
    props: ['params'],
    setup(props) {
      // The text is read at the moment of asking, so a block that waited asks with its newest
      // settings.
      const { data } = useBlockAnswer(async () => {
        asked.push(props.params.text)
        return `${props.params.text}!`
      })
      return () => h('p', data.value)
    },
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: { render: () => null } }],
  })
  await router.push('/')
  const [layout, loading] = [shallowRef(layoutOf('a', 'b')), ref(false)]
  const page = mount(
    { render: () => h(CubeView, { cubeLayout: layout.value, loading: loading.value, cubePath: { Block } }) },
    { global: { plugins: [router] } },
  )
  // Rows count from 0; the row must already be observed, or there is no callback to call.
  const see = async (row: number, isSeen: boolean) => {
    places.get(page.findAll('.cube-item')[row]!.element)!(isSeen)
    await flushPromises()
  }
  // Only row 0 is ever reported as seen here; row 1 gets drawn but counts as off the screen in the
  // tests.
  await see(0, true)
  await new Promise((done) => setTimeout(done, 120)) // until both are drawn
  await flushPromises()
  /** What was asked since the last time. */
  const heard = () => asked.splice(0).join('')
  return { page, layout, loading, see, heard }
}

test('another layout lets only blocks on the screen ask; the others do with their new settings once they are scrolled to', async () => {
  const { page, layout, see, heard } = await draw()
  expect(heard()).toBe('ab')
  layout.value = layoutOf('a', 'c')
  await flushPromises()
  // Row 1 has changed from b to c but is off the screen, so it stays silent and keeps showing its
  // old answer.
  expect(heard()).toBe('a')
  expect(page.text()).toBe('a!b!')
  await see(1, true)
  expect(heard()).toBe('c')
  expect(page.text()).toBe('a!c!')
  // Leaving and coming back without new settings must not ask again.
  await see(1, false)
  await see(1, true)
  expect(heard()).toBe('')
})

test('blocks load again as soon as their page does, and not once more when its layout comes as it was', async () => {
  const { layout, loading, heard } = await draw()
  // Throws away the "ab" of the first drawing.
  heard()
  loading.value = true
  await flushPromises()
  expect(heard()).toBe('a')
  // Same texts under new random keys: neither the keys nor the end of loading may count as a
  // change.
  layout.value = layoutOf('a', 'b')
  loading.value = false
  await flushPromises()
  expect(heard()).toBe('')
})
