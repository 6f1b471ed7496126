/*
 * Runs followOwnHome with a faked transport and mocked navigation, so a redirect shows as a call
 * of openPage. The screen shows home 7 in all cases; the served id and the page's name vary.
 */
import { expect, test, vi } from 'vitest'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { followOwnHome, lastOwnHome } from './resolveHomeConfig'

vi.mock('@/common/navigation/navigation', () => ({ currentPage: vi.fn(), openPage: vi.fn() }))

test.each([
  ['is still the same', '7', 'business-home', false],
  ['has become another one', '8', 'business-home', true],
  ['has become another one, and the member has gone on', '8', 'rank', false],
])('the member’s own home %s', async (_, id, name, leadsOn) => {
  // The cases share one mock, so an earlier case's calls would count here.
  vi.mocked(openPage).mockClear()
  vi.mocked(currentPage).mockReturnValue({ name, query: { id: '7' } } as never)
  setTransport(async () => ({ status: 200, body: { id, type: 1 } }))
  await followOwnHome('7')
  // The answer is kept before the ids are compared, so it is stored even where nothing opens.
  expect(lastOwnHome()).toEqual({ id, type: 1 })
  expect(vi.mocked(openPage).mock.calls).toEqual(leadsOn ? [['/home', { replace: true }]] : [])
  setTransport()
})
