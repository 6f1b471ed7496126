/*
 * Opens the discovery page with different addresses and checks where its iframe is led, whether a
 * toast appears and whether the host is shown. The footer in the home store decides between an
 * intermediate page with the host's name and the plain address.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, KeepAlive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useHomeStore } from '@/common/stores/home/home.store'
import HomeDiscovery from './HomeDiscovery.vue'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn() }))

/**
 * The query with `&` shows whether the address survives decoding whole.
 */
const SITE = 'https://partner.example/a?b=1&c=2'
test.each([
  ['a site', encodeURIComponent(SITE), SITE],
  ['one that was encoded twice', encodeURIComponent(encodeURIComponent(SITE)), SITE],
  ['script', encodeURIComponent('javascript:alert(1)//https://a.example'), undefined],
  ['a host of one label', encodeURIComponent('http://intranet/a'), undefined],
  ['nothing', '', undefined],
])('%s', async (_, address, shown) => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/home/discovery', component: HomeDiscovery }],
  })
  await router.push(`/home/discovery?address=${address}`)
  const replace = vi.fn()
  // The stub records where the frame is sent, and nothing is loaded.
  vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockReturnValue({ location: { replace } } as never)
  vi.mocked(toast).mockClear()
  useHomeStore().homeBottomNav = []
  // `KeepAlive` makes the activation hooks run, as they do for a route that is kept alive.
  const page = mount(
    defineComponent(() => () => h(KeepAlive, null, () => h(HomeDiscovery))),
    { global: { plugins: [router] } },
  )
  await flushPromises()
  // Without a footer entry the frame gets a `data:` page; the expression takes the site from
  // between its quotes.
  const led = replace.mock.calls.map(([address]) => /^data:text\/html,.*"(.*)"/.exec(decodeURIComponent(address))?.[1])
  expect(led).toEqual(shown ? [shown] : [])
  expect(vi.mocked(toast).mock.calls).toEqual(shown ? [] : [[t('mrl.101880')]])
  // The lookahead forbids the plain permission but lets the longer `-by…` form pass.
  expect(page.get('iframe').attributes('sandbox')).not.toMatch(/allow-top-navigation(?!-by)/)
  // Anybody can write such a link: the page says whose site it shows, unless the company's own footer leads there.
  expect(page.text()).toBe(shown ? 'partner.example' : '')
  useHomeStore().homeBottomNav = [{ url: `/home/discovery?address=${address}`, show: true } as never]
  await flushPromises()
  expect(page.text()).toBe('')
  // To one of its own it leads as it is: sites beside ours know the member.
  if (shown) expect(replace).toHaveBeenLastCalledWith(shown)
})
