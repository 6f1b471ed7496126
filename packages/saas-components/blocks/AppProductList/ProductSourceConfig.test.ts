/*
 * Tests how the design panels and the widgets stay in step over a shared event bus. A widget is
 * mounted in preview with the bus as a prop, then the panel is mounted with the same bus provided.
 * The transport shows whether the widget has asked again.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, provide } from 'vue'
import { setTransport } from '@/common/request/http'
import HandleSourceComponentConfig from '../AppMicroclassList/HandleSourceComponentConfig.vue'
import AppMicroclassList from '../AppMicroclassList/AppMicroclassList.vue'
import AppProductList from './AppProductList.vue'
import ProductSourceConfig from './ProductSourceConfig.vue'

afterEach(() => setTransport())

function makeBus() {
  const heard = new Map<string, Set<(payload: never) => void>>()
  // Gives the set of listeners for an event and creates it on first use, so $emit and $off also
  // work for events that nobody has heard yet.
  const of = (event: string) => heard.get(event) ?? heard.set(event, new Set()).get(event)!
  return {
    $on: (event: string, hear: (payload: never) => void) => void of(event).add(hear),
    $off: (event: string, hear: (payload: never) => void) => void of(event).delete(hear),
    $emit: (event: string, payload: unknown) => of(event).forEach((hear) => hear(payload as never)),
    // Adds up the listeners of all events, which shows whether a widget has left any behind.
    count: () => [...heard.values()].reduce((sum, { size }) => sum + size, 0),
  }
}
const dataOf = (name: string, settings: object) => {
  // Both settings fields share this one object, so a change through one is seen through the other.
  const own = { moduleUniqeId: 'm', ...settings }
  return { name, key: 'k', client: 2, extraParam: own, compAttr: own, options: { name } }
}

test('goods that were picked in the page designer stand in the widget at once', async () => {
  let picked = ['a']
  setTransport(async ({ url }) => ({
    status: 200,
    body: url.includes('find-by-ids')
      ? ['a', 'b'].map((id) => ({ id, name: `Goods ${id}` }))
      : { items: picked.map((dataId, sort) => ({ id: `c${dataId}`, dataId, dataType: 0, sort })) },
  }))
  const eventBus = makeBus()
  const compData = dataOf('AppProductList', {})
  const widget = mount(AppProductList, { props: { compData, preview: true, eventBus } })
  await vi.waitFor(() => expect(widget.text()).toContain('Goods a'))
  // The transport reads this variable at each request, so the widget can show Goods b only after
  // asking again. The details always name both goods, so what was picked must decide which one is
  // shown.
  picked = ['b']
  const panel = mount(ProductSourceConfig, { props: { compData }, global: { provide: { eventBus } } })
  await vi.waitFor(() => expect(widget.text()).toContain('Goods b'))
  expect(widget.text()).not.toContain('Goods a')
  expect(panel.text()).toBe('Goods b')
  widget.unmount()
  expect(eventBus.count()).toBe(0)
})

test('a tab of competitions loads again when what was picked for it has changed, and only then', async () => {
  const asked: string[] = []
  setTransport(async ({ url }) => {
    // Notes the module id of each request, or "details" where there is none. The lists are empty,
    // so no details are asked for.
    asked.push(/moduleHomeConfigId=(\w+)/.exec(url)?.[1] ?? 'details')
    return { status: 200, body: { items: [] } }
  })
  const eventBus = makeBus()
  const tab = { key: 't', name: 'T', dataType: '1', dataSource: '2', id: 'own' }
  const compData = dataOf('AppMicroclassList', { tabList: [tab] })
  mount(AppMicroclassList, { props: { compData, preview: true, eventBus } })
  await vi.waitFor(() => expect(asked).toEqual(['own']))
  // This names a tab that the widget doesn't hold, so it must cause no request.
  eventBus.$emit('UPDATE_RENDER_TABk', 'other')
  const Panel = defineComponent(() => {
    provide('eventBus', eventBus)
    provide('getCurrentTab', () => tab)
    return () => h(HandleSourceComponentConfig, { compData })
  })
  mount(Panel)
  // The three requests are the widget's first load, the panel's own load and the widget's reload;
  // a reaction to "other" would add a fourth.
  await vi.waitFor(() => expect(asked).toEqual(['own', 'own', 'own']))
})
