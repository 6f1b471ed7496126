import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { fillShareMenus, wechatConfig } from './shareMenus'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => ({ params: { id: '5' } }) }))
vi.mock('@/common/platform/platform', async (original) => ({ ...await original<object>(), isWechat: true }))

test('WeChat shares the page with its own card, also when the messenger is ready later, and the share is counted', async () => {
  const menu = vi.fn()
  const waiting: (() => void)[] = []
  const sdk = { ready: (run: () => void) => waiting.push(run), onMenuShareTimeline: menu, onMenuShareAppMessage: menu, onMenuShareQQ: menu, onMenuShareQZone: menu } as never
  Object.assign(window, { wx: sdk })
  location.hash = '#/study/subject/detail/5'
  await wechatConfig({ title: 'Drawing', imgUrl: 'https://a.example/a.png' })
  waiting.forEach((run) => run())
  fillShareMenus(sdk)
  expect(menu).toHaveBeenCalledTimes(8)
  const [card] = menu.mock.lastCall!
  expect(card).toMatchObject({ title: 'Drawing', imgUrl: 'https://a.example/a.png', link: location.href })
  card.success()
  expect(dispatch).toHaveBeenCalledWith('componentsShareCount', { courseId: '5' })

  location.hash = '#/rank'
  document.title = 'App'
  fillShareMenus(sdk)
  expect(menu.mock.lastCall![0]).toMatchObject({ title: 'App' })
})
