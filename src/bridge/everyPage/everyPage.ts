import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import type { BrowserContext, Page } from 'playwright-core'
import type { Router } from 'vue-router'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'

/** Browsers without a native container: their agents look like the container's. */
const AGENTS = {
  desktop: [
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Safari/537.36',
    'Win32',
  ],
  android: [
    'Mozilla/5.0 (Linux; Android 13; Starlight S2) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Mobile Safari/537.36',
    'Linux armv8l',
  ],
  iphone: [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 16_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/16.6 Mobile/15E148 Safari/604.1',
    'iPhone',
  ],
}

declare global {
  interface Window {
    appRouter: Router
  }
}

/** Runs in the page before the app: shows another browser, and the app's router to the test. */
export function prepare(browser: { userAgent?: string; platform?: string }): void {
  for (const [name, value] of Object.entries(browser))
    Object.defineProperty(navigator, name, { get: () => value, configurable: true })
  type Mounted = Element & { __vue_app__?: { config: { globalProperties: { $router?: Router } } } }
  Object.defineProperty(window, 'appRouter', {
    get: () =>
      [...document.body.children]
        .map((element: Mounted) => element.__vue_app__?.config.globalProperties.$router)
        .find(Boolean),
  })
}

/** Runs in the page. Some pages ask before they are left: the answer is yes. */
export async function goTo(path: string): Promise<void> {
  const answering = setInterval(
    () => document.querySelector<HTMLElement>('[role="dialog"] button:last-child')?.click(),
    50,
  )
  await window.appRouter.push(path).finally(() => clearInterval(answering))
}

export const families = readdirSync(join(import.meta.dirname, '../../pages'), { withFileTypes: true }).flatMap(
  (entry) => (entry.isDirectory() ? entry.name : []),
)

/** An address for each record of the family; nothing on the site has the id 1, so pages also show what they do then. */
export async function findAddresses(page: Page, family: string): Promise<string[]> {
  const records = await page.evaluate(() =>
    window.appRouter
      .getRoutes()
      .map(({ path, redirect, meta }) => ({ path, isOpened: !redirect, folder: String(meta.folder) })),
  )
  const paths = records
    .filter(({ isOpened, folder }) => isOpened && folder.startsWith(`/src/pages/${family}`))
    .map(({ path }) => path)
  return [
    ...new Set(
      paths.map(
        (path) =>
          path
            .replace(/\/:\w+(\([^)]*\))?[?*]/g, '')
            .replace(/:\w+(\([^)]*\))?\+?/g, '1')
            .replace(/\/$/, '') || '/not/there',
      ),
    ),
  ]
}

/** A page that never opens would hold the whole run. */
const LONGEST = 20_000
const QUIET = 60
const PATIENCE = 1500

/** Tells when nothing has been on its way for a moment; streams and sockets never end. */
export function watchRequests(page: Page): () => Promise<void> {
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
    const start = (changed = Date.now())
    while (Date.now() - start < PATIENCE && (open.size || Date.now() - changed < QUIET))
      await new Promise((done) => setTimeout(done, 15))
    open.clear()
  }
}

const wait = (ms: number) => new Promise<undefined>((done) => setTimeout(done, ms))

/** What tells records apart, says what they are, or is what a row is about is always there. */
const isGiven = (key: string, value: unknown) =>
  typeof value === 'string'
    ? /(id|key|code|type|url|token|name)$/i.test(key)
    : typeof value !== 'object' ||
      value === null ||
      Object.keys(value).some((own) => /id$/i.test(own)) ||
      key === 'items'
const digest = (text: string) => Array.from(text).reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) % 9973, 7)

/** Leaves out three of five texts, records and lists, always the same ones. */
function thinOut(value: unknown, path: string): unknown {
  if (Array.isArray(value)) return value.map((one) => thinOut(one, path))
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).map(([key, own]) => [
      key,
      !isGiven(key, own) && digest(path + key) % 5 < 3 ? null : thinOut(own, `${path}.${key}`),
    ]),
  )
}

/** A back-end that has little to tell, and says "null" for the rest. */
const answerSparsely = (phone: BrowserContext) =>
  phone.route(/\/api\/v1\//, async (route) => {
    if (route.request().resourceType() !== 'xhr') return route.fallback()
    const answer = await route.fetch().catch(() => undefined)
    if (!answer) return route.abort().catch(() => undefined)
    const isData = answer.ok() && answer.headers()['content-type']?.includes('json')
    const path = new URL(route.request().url()).pathname
    // The page may have gone meanwhile.
    await route
      .fulfill({ response: answer, ...(isData && { json: thinOut(await answer.json(), path) }) })
      .catch(() => undefined)
  })

/** One browser a file, one family a test: with the app growing, the files share the time. */
export const openEveryPage = (agent: keyof typeof AGENTS, { isSparse = false } = {}) =>
  test.for(families)(
    `every page of %s opens without the native container (${agent}${isSparse ? ', sparse answers' : ''})`,
    { timeout: 180_000 },
    async (family, { browser, site }) => {
      const faults: string[] = []
      const [userAgent, platform] = AGENTS[agent]
      const phone = await takePhone(browser, site, { as: 'member' })
      await phone.addInitScript(prepare, { userAgent: userAgent!, platform: platform! })
      if (isSparse) await answerSparsely(phone)
      const page = await phone.newPage()
      const settle = watchRequests(page)
      const visited: string[] = []
      const note = (error: string) => faults.push(`${visited.slice(-2).reverse().join(' after ')}: ${error}`)
      page.on('pageerror', (error) => error.stack?.includes('@vite/client') || note(error.stack ?? String(error)))
      // The built app only writes down what a component throws.
      page.on(
        'console',
        (message) =>
          message.type() === 'error' &&
          /^(Type|Reference|Range|Syntax)Error/.test(message.text()) &&
          note(message.text()),
      )
      const start = async () => {
        await whenStarted(page, () => page.goto(`${site.url}/#/login`))
        await page.waitForFunction(() => window.appRouter.hasRoute('examples'))
      }
      await start()
      for (const path of await findAddresses(page, family)) {
        visited.push(path)
        // Some pages lead out of the app, also while they open.
        if (!page.url().startsWith(`${site.url}/#`)) await start()
        const opened = page
          .evaluate(goTo, path)
          .catch((error: Error) => error.message.includes('context was destroyed') || note(error.message))
          .then(() => true)
        if (await Promise.race([opened, wait(LONGEST)])) await settle()
        else {
          note(`didn't open within ${LONGEST / 1000} s`)
          await page.goto('about:blank')
        }
      }
      await phone.close()
      expect(faults.join('\n')).toBe('')
    },
  )
