/*
 * Checks when a link receives the member's token and which way a link is opened. Dispatching,
 * navigation and the edition's settings are mocked, while the login store is real and is filled by
 * each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { edition } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'
import { goDetail, replaceToken } from './banner'

vi.mock('@/common/dispatch', () => {
  // Created inside the factory because `vi.mock` is hoisted above the imports. `actionOf` binds
  // the same mock, so both ways of calling are recorded together.
  const dispatch = vi.fn((..._: unknown[]) => Promise.resolve())
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name) }
})
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(() => Promise.resolve()),
  currentPage: () => 'home',
}))
// Settings answer with their fallback, so no hosts are named unless a test says so.
vi.mock('@/common/settings/site', async (own) => ({
  ...(await own<object>()),
  edition: vi.fn((_name: string, fallback: unknown) => fallback),
}))
// Calls are forgotten between tests; otherwise `not.toHaveBeenCalled` could see earlier ones.
afterEach(() => void vi.clearAllMocks())

test.each([
  ['https://a.example/x', [], 'https://a.example/x'],
  ['https://a.example/?t={token}&u={token}', [], 'https://a.example/?t=a%2Fb%3D&u={token}'],
  ['http://a.example/?t={token}', [], 'http://a.example/?t={token}'],
  ['https://a.example/?t={token}', ['a.example'], 'https://a.example/?t=a%2Fb%3D'],
  ['https://a.example.evil.example/?t={token}', ['a.example'], 'https://a.example.evil.example/?t={token}'],
])('the token goes to https only, and only to hosts that are named: %s %j', (link, hosts, address) => {
  // The slash and the equals sign prove the encoding: "a/b=" must arrive as "a%2Fb%3D".
  useLoginStore().authorization = 'Bearer__a/b='
  if (hosts.length) vi.mocked(edition).mockReturnValueOnce(hosts)
  expect(replaceToken(link)).toBe(address)
})

test('a filled address never becomes a route', async () => {
  useLoginStore().authorization = 'Bearer__secret'
  await goDetail({ link: 'https://a.example/?t={token}', name: 'A' })
  expect(dispatch).toHaveBeenCalledWith('jumpToUrl', { url: 'https://a.example/?t=secret', title: 'A' })
  expect(openPage).not.toHaveBeenCalled()
  await goDetail({ link: '/rank' })
  expect(openPage).toHaveBeenCalledWith('/rank')
})
