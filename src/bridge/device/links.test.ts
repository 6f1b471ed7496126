/*
 * Tests where a link goes: to a page of the app, a tab, the container's view, or back to the
 * caller. Setting `mrlContainer` on the window turns the browser into a phone; each test starts
 * without it and without an edition.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { callHandler } from '../callHandler'
import { jumpToUrl, openInAppBrowser } from './links'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(() => Promise.resolve()) }))
vi.mock('../callHandler', () => ({ callHandler: vi.fn(() => Promise.resolve()) }))

const page = window as unknown as Record<string, unknown>
/**
 * Stands for a window that did open; with null `openTab` would send the page itself to the
 * address.
 */
const tab = { closed: false, opener: {} }
beforeEach(() => {
  vi.clearAllMocks()
  delete page.mrlContainer
  delete page.mrlEdition
  vi.spyOn(window, 'open').mockReturnValue(tab as never)
})

test("a link opens in a tab, in the container's own view, or is left to the caller", async () => {
  expect(await jumpToUrl({ url: 'https://a.example/x', id: '7' })).toBe('7')
  expect(window.open).toHaveBeenCalledWith('https://a.example/x', '_blank')
  // In the app and without an id, true tells the caller to show the link itself.
  expect(await jumpToUrl({ url: 'https://a.example/x', inApp: true })).toBe(true)
  expect(await jumpToUrl({ url: '#/rank' })).toBeUndefined()
  expect(openPage).toHaveBeenCalledWith('/rank')
  page.mrlContainer = {}
  // The container answers only when the member comes back.
  vi.mocked(callHandler).mockReturnValue(new Promise(() => undefined))
  // Resolves only because `openNative` stops waiting after 500 milliseconds; the handler's promise
  // stays pending.
  expect(await jumpToUrl({ url: 'https://a.example/x', title: 'X', id: '7' })).toBe('7')
  expect(callHandler).toHaveBeenCalledWith('openWebView', { url: 'https://a.example/x', title: 'X' })
  expect(window.open).toHaveBeenCalledOnce()
  // A partner's site needs the system's own browser.
  page.mrlEdition = { externalBrowserHostFragment: 'partner' }
  await jumpToUrl({ url: 'https://www.partner.example/x' })
  expect(callHandler).toHaveBeenLastCalledWith('openWebView', expect.objectContaining({ iosSafe: '1' }))
})

// Parsing drops the leading space and lowers the scheme's capitals, so the second address is
// refused like the first.
test.each(['javascript:alert(1)', ' JavaScript:alert(1)', 'data:text/html,x', 'file:///etc/passwd'])(
  '%s opens nowhere',
  async (url) => {
    await expect(jumpToUrl({ url })).rejects.toThrow('not a web address')
    await expect(openInAppBrowser({ url })).rejects.toThrow('not a web address')
    expect(window.open).not.toHaveBeenCalled()
  },
)
