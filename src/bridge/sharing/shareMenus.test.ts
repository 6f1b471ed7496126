/*
 * Checks that WeChat's menus get the card a page has told, both when the messenger becomes ready
 * and when the route changes. A fake `sdk` on `window.wx` records the menu calls and keeps its
 * `ready` callbacks until the test runs them. `page` stands for the route, so changing it sets off
 * the watcher of `followPages`.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { followPages, wechatConfig } from './shareMenus'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
const page = ref('/')
vi.mock('@/common/navigation/navigation', () => ({
  currentPage: () => ({ params: { id: '5' }, fullPath: page.value }),
}))
vi.mock('@/common/platform/platform', async (original) => ({ ...(await original<object>()), isWechat: true }))

test('WeChat shares the page with its own card, also when the messenger is ready later, and the share is counted', async () => {
  const menu = vi.fn()
  const waiting: (() => void)[] = []
  const sdk = {
    ready: (run: () => void) => waiting.push(run),
    onMenuShareTimeline: menu,
    onMenuShareAppMessage: menu,
    onMenuShareQQ: menu,
    onMenuShareQZone: menu,
  } as never
  Object.assign(window, { wx: sdk })
  location.hash = '#/study/subject/detail/5'
  await wechatConfig({ title: 'Drawing', imgUrl: 'https://a.example/a.png' })
  waiting.forEach((run) => run())
  followPages(sdk)
  // Two fills of the four menus: one from the `ready` callback, one from the immediate watcher in
  // `followPages`.
  expect(menu).toHaveBeenCalledTimes(8)
  const [card] = menu.mock.lastCall!
  expect(card).toMatchObject({ title: 'Drawing', imgUrl: 'https://a.example/a.png', link: location.href })
  card.success()
  expect(dispatch).toHaveBeenCalledWith('componentsShareCount', { courseId: '5' })

  document.title = 'App'
  const goTo = async (path: string) => {
    // Both change in the same tick, so the watcher, which runs after it, looks the card up under
    // the new `location.href`.
    location.hash = path
    page.value = path
    await nextTick()
    return menu.mock.lastCall![0]
  }
  expect(await goTo('/rank')).toMatchObject({ title: 'App', link: location.href })
  // The page is kept alive and tells nothing anew.
  expect(await goTo('/study/subject/detail/5')).toMatchObject({ title: 'Drawing' })
})
