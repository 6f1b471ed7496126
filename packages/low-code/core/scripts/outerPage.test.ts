/*
 * Drives a page through the interface that outside components get, then through a mounted
 * PartView. The first test writes from both sides, by the interface's setters and by the page's
 * own update, and expects both objects to agree and a watcher on the interface to see each value.
 * The second clicks a stubbed component and counts how often the page's script ran.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, watch } from 'vue'
import { createPage, PAGE } from '../page'
import PartView from '../view/PartView.vue'
import { outerInterface } from './outerPage'

// Vitest hoists this call above the imports, so whatever they load of `outerLibraries` is already
// the stub and no script tag is needed.
vi.mock('./outerLibraries', () => ({
  outerComponent: () =>
    defineComponent({
      props: ['compData', 'trigFunc'],
      setup: (props) => () => h('button', { onClick: () => props.trigFunc('click', props.compData.actionModel) }),
    }),
}))

test('what was built outside reads and writes the page by the names that it knows, and follows it', async () => {
  const page = createPage({ pageId: '7' })
  const outer = outerInterface(page)
  const seen: unknown[] = []
  // Vue batches watcher calls until the next tick: without a `nextTick` after each write, 1 and 2
  // would arrive as the single value 2.
  watch(
    () => outer.saasData.field001,
    (value) => seen.push(value),
  )
  outer.setSaasData({ field001: 1 })
  await nextTick()
  page.updateSaasData({ uid: 'field001', data: 2 })
  await nextTick()
  expect([seen, outer.sassData, page.saasData]).toEqual([[1, 2], { field001: 2 }, { field001: 2 }])
  outer.changePageInfor([{ compName: 'input', compAttr: { uid: 'field001' } }])
  outer.setTempAppData({ key: 'chosen', value: 'a' })
  expect([page.pageInfor.length, outer.PageInfor.length, outer.tempAppData.chosen, outer.outerPageId]).toEqual([
    1,
    1,
    'a',
    '7',
  ])
})

test('a tap on what was built outside runs its actions once, whether its box runs them or it does so itself', async () => {
  const page = createPage({ pageId: '7' })
  page.pageActions = 'function count() { window.taps.push(1) }'
  const taps = ((window as unknown as { taps: number[] }).taps = [])
  const actionModel = {
    actionData: [{ eventType: 'click', actions: [{ type: 'setCustomCode', actionFunc: 'count' }] }],
  }
  for (const sourceType of [1, undefined]) {
    const compData = {
      compName: 'board',
      type: 'business',
      sourceType,
      actionModel,
      compAttr: { uid: 'b', origin: 'x' },
    }
    const part = mount(PartView, { props: { compData }, global: { provide: { [PAGE as symbol]: page } } })
    await flushPromises()
    await part.find('button').trigger('click')
    await flushPromises()
    // `splice(0)` empties the array in place, so `window.taps` stays the same array and the second
    // round counts from zero again.
    expect(taps.splice(0)).toHaveLength(1)
  }
})
