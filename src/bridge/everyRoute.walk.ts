/*
 * Opens an address for each route that doesn't redirect, in three browsers posing as desktop,
 * Android and iPhone, and gathers the errors the pages raise. The addresses are worked out once,
 * when the module loads, and each browser gets its own copy of the list. Two pages per browser
 * take from that copy until it is empty. The faults of all browsers end up in one array, which is
 * checked only at the end, so one run shows them all.
 */
import type { Page } from 'playwright-core'
import type { AreaRoute } from '@/contracts/route'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'

const areas = import.meta.glob<AreaRoute[]>('/src/**/area.ts', { eager: true, import: 'routes' })

/** An address for each record; nothing on the site has the id 1, so pages also show what they do then. */
function addresses(routes: AreaRoute[], above = ''): string[] {
  return routes.flatMap(({ path, children = [], redirect }) => {
    const whole = path.startsWith('/') ? path : `${above}/${path}`
    // Optional parameters go first, then the rest become 1: "/a/:id(\d+)/:tab?" turns into
    // "/a/:id(\d+)" and then "/a/1". A catch-all such as "/:rest(.*)*" leaves nothing and falls
    // back to "/".
    const address = whole.replace(/\/:\w+(\([^)]*\))?[?*]/g, '').replace(/:\w+(\([^)]*\))?\+?/g, '1').replace(/\/$/, '') || '/'
    // A redirecting record shows no page of its own, but its children are still visited. They get
    // the path with its parameters unreplaced.
    return [...redirect === undefined ? [address] : [], ...addresses(children, whole)]
  })
}
const all = [...new Set(addresses(Object.values(areas).flat()))]

/** Browsers without a native container: their agents look like the container's. */
const AGENTS = {
  desktop: ['Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Safari/537.36', 'Win32'],
  android: ['Mozilla/5.0 (Linux; Android 13; Starlight S2) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Mobile Safari/537.36', 'Linux armv8l'],
  iphone: ['Mozilla/5.0 (iPhone; CPU iPhone OS 16_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/16.6 Mobile/15E148 Safari/604.1', 'iPhone'],
}
const PAGES_EACH = 2
const QUIET = 60
const PATIENCE = 1500

/** Tells when nothing has been on its way for a moment. */
function watchRequests(page: Page): () => Promise<void> {
  const open = new Set<unknown>()
  let changed = 0
  const end = (request: unknown) => {
    open.delete(request)
    changed = Date.now()
  }
  page.on('request', (request) => open.add(request))
  page.on('requestfinished', end)
  page.on('requestfailed', end)
  return async () => {
    // Counting from now gives a page that has requested nothing yet 60 ms to begin. If the last
    // request ends after 200 ms, the wait is over at about 260.
    const start = changed = Date.now()
    while (Date.now() - start < PATIENCE && (open.size || Date.now() - changed < QUIET)) await new Promise((done) => setTimeout(done, 15))
    // A stream that never ends would otherwise make every later page wait the full 1500 ms.
    open.clear()
  }
}

test('every page opens in browsers without the native container', { timeout: 300_000 }, async ({ browser, site }) => {
  const faults: string[] = []
  await Promise.all(Object.entries(AGENTS).map(async ([agent, [userAgent, platform]]) => {
    const phone = await takePhone(browser, site, { as: 'member' })
    await phone.addInitScript((own) => {
      for (const [name, value] of Object.entries(own)) Object.defineProperty(navigator, name, { get: () => value, configurable: true })
    }, { userAgent, platform })
    const waiting = [...all]
    await Promise.all(Array.from({ length: PAGES_EACH }, async () => {
      const page = await phone.newPage()
      const settle = watchRequests(page)
      const visited: string[] = []
      // Names the last two addresses, newest first, because an error may come late from the page
      // just left.
      const note = (error: string) => faults.push(`${agent}, ${visited.slice(-2).reverse().join(' after ')}: ${error}`)
      page.on('pageerror', (error) => error.stack?.includes('@vite/client') || note(error.stack ?? String(error)))
      // The built app only writes down what a component throws.
      page.on('console', (message) => message.type() === 'error' && /^(Type|Reference|Range|Syntax)Error/.test(message.text()) && note(message.text()))
      const start = () => whenStarted(page, () => page.goto(`${site.url}/#/login`))
      await start()
      // shift() runs without a pause, so the two pages never take the same address.
      for (let path = waiting.shift(); path; path = waiting.shift()) {
        visited.push(path)
        // Some pages lead out of the app.
        if (!page.url().startsWith(`${site.url}/#`)) await start()
        await page.evaluate((to) => { location.hash = to }, path)
        await settle()
      }
    }))
    await phone.close()
  }))
  expect(faults).toEqual([])
})
