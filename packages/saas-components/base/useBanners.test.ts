/*
 * Draws `useBanners` in a small widget over a fake transport and checks which banners show and
 * which requests go out. One test takes the app's way, the other the designer's, where a module is
 * made first and changes then arrive over a fake event bus. `draw` notes its requests in `asked`,
 * which is emptied after each test while the transport is reset.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import { setTransport } from '@/common/request/http'
import { useBanners } from './useBanners'
import type { EventBus, WidgetProps } from './widget.types'

const banner = (id: string, state = 1) => ({ id, appImagePath: `${id}.png`, state })
const asked: string[] = []
afterEach(() => {
  setTransport()
  asked.length = 0
})

function draw({
  name = 'AppHomeBanner',
  moduleUniqeId = '',
  ...more
}: { name?: string; moduleUniqeId?: string } & Partial<WidgetProps>) {
  setTransport(async ({ url, method }) => {
    // Cut down to what follows from `system/` on, so the expected requests don't depend on the
    // host or a prefix.
    asked.push(`${method} ${url.slice(url.indexOf('system/'))}`)
    if (method === 'POST') return { status: 200, body: { id: 'made' } }
    const banners = [banner('a'), banner('hidden', 0)]
    // The designer's paged address wraps its list in `items`, while the app's gives the bare list;
    // both hold one banner with state 0 that must not show.
    return { status: 200, body: url.includes('pages') ? { items: banners } : banners }
  })
  const settings = { moduleUniqeId }
  // `extraParam` and `compAttr` are the same settings object, and it is reactive, so an id that is
  // written into it later is noticed by the computed module id.
  const compData = reactive({ name, key: 'k', client: 2, extraParam: settings, compAttr: settings, options: { name } })
  const Widget = defineComponent(
    (props: WidgetProps) => {
      const { bannerList } = useBanners(props)
      return () => h('p', bannerList.value.map(({ id }) => id).join(' '))
    },
    { props: ['compData', 'preview', 'eventBus'] },
  )
  const widget = mount(Widget, { props: { compData, ...more } })
  return { widget, compData }
}

test('in the app only published banners show, and a widget without a module asks for nothing', async () => {
  const { widget } = draw({ moduleUniqeId: 'm' })
  await vi.waitFor(() => expect(widget.text()).toBe('a'))
  expect(asked).toEqual(['GET system/home-advertisement?clientType=2&moduleHomeConfigId=m'])
  draw({})
  await flushPromises()
  // Still the one request of the first widget: the second has no module and outside the designer
  // gets none.
  expect(asked).toHaveLength(1)
})

test('in the designer a new widget gets a module, stores it with the page, and shows what its panel changes', async () => {
  const heard = new Map<string, (list: unknown) => void>()
  const eventBus = {
    $on: (event: string, hear: never) => heard.set(event, hear),
    $off: (event: string) => heard.delete(event),
  } as unknown as EventBus
  const { widget, compData } = draw({ preview: true, eventBus })
  await vi.waitFor(() => expect(widget.text()).toBe('a'))
  expect(compData.compAttr.moduleUniqeId).toBe('made')
  // The order matters, and so does the number: until the module is made the loader answers with an
  // empty list and sends nothing.
  expect(asked).toEqual([
    'POST system/home-module-cfg',
    'GET system/home-advertisement-cfg/pages?clientType=2&moduleHomeConfigId=made&pageSize=200&page=1',
  ])
  // The event's name ends in the widget's key, `k`. The list handed over replaces the server's,
  // and its draft with state 0 is dropped.
  heard.get('UPDATE_RENDERk')!([banner('new'), banner('draft', 0)])
  await flushPromises()
  expect(widget.text()).toBe('new')
  widget.unmount()
  // Listeners were set under both the key and the module's id; unmounting must take both away.
  expect(heard.size).toBe(0)
  const known = draw({ preview: true, moduleUniqeId: 'known' })
  await vi.waitFor(() => expect(known.widget.text()).toBe('a'))
  // The one POST is the earlier widget's: a module that is already known isn't made again.
  expect(asked.filter((request) => request.startsWith('POST'))).toHaveLength(1)
})
