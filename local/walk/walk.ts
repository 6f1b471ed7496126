// A walk goes through the app like a member, in headless Chromium at phone size, against a local site of its own:
//
//   import { expect, test } from '~/local/walk/walk'
//   test('the ranking shows who studied most', async ({ open, site }) => {
//     site.delay(300)                                       // or site.fail('GET api/v1/aggregation/rank', …), site.log, site.rules
//     const page = await open('/rank', { as: 'member' })    // as: account or role, none = guest; phone, lang, width
//     await page.getByText('本月').tap()                     // playwright's page: taps and fills wait by themselves
//     await expect.poll(() => page.locator('.row').count()).toBe(10)   // expect doesn't: poll
//     await screenshot(page, 'rank')                        // also exported here; prints where the picture is
//   })
//
// The site, with its company, lasts for the file; each `open` is a new phone. A test fails when a page raised an error
// that nobody caught or showed a bare message key.
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'
import { test as base, expect, inject } from 'vitest'
import { startSite } from '../site/site'
import { addressOf, takePhone, type Visit, whenStarted } from './visit'

export { expect } from 'vitest'
export type { Page } from 'playwright-core'
export type { Site } from '../site/site'

const BARE_KEY = /\bmrl\.[\w.]*\w/g

/** Cleaning up has no time limit of its own: what never answers would hold the whole run. */
async function within<T>(seconds: number, what: string, work: Promise<T>): Promise<T> {
  let timer: NodeJS.Timeout | undefined
  const late = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error(`${what} took more than ${seconds} s`)), seconds * 1000)
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}

export const test = base
  .extend('browser', { scope: 'worker' }, async ({}, { onCleanup }) => {
    const browser = await chromium.connect(inject('browser'))
    onCleanup(() => within(20, 'leaving the browser', browser.close()).catch(console.error))
    return browser
  })
  .extend('site', { scope: 'file' }, async ({}, { onCleanup }) => {
    const outDir = process.env.APP_BUILT
    const site = await startSite(outDir ? { app: 'dist', outDir } : { app: 'vite', cacheDir: inject('cacheDir') })
    onCleanup(() => within(20, 'closing the site', site.close()).catch(console.error))
    return site
  })
  .extend('open', async ({ site, browser, task }, { onCleanup }) => {
    const phones: BrowserContext[] = []
    const faults = new Set<string>()
    onCleanup(async () => {
      for (const page of phones.flatMap((phone) => phone.pages())) {
        // A page on its way elsewhere has nothing to read yet.
        const text = await within(
          15,
          `reading ${page.url()}`,
          page.evaluate(() => document.body?.innerText ?? '').catch(() => ''),
        ).catch((error: unknown) => (faults.add(String(error)), ''))
        // What a failed walk saw last, with the roles that `getByRole` finds.
        if (task.result?.errors?.length)
          console.log(`${page.url()}\n${await page.locator('body').ariaSnapshot({ timeout: 1000 }).catch(String)}`)
        for (const key of text.match(BARE_KEY) ?? []) faults.add(`the page shows the bare message key ${key}`)
      }
      await Promise.all(phones.map((phone) => within(20, 'closing a phone', phone.close()).catch(console.error)))
      if (faults.size) throw Object.assign(new Error([...faults].join('\n')), { stack: '' })
    })
    return async (path: string, visit: Visit = {}): Promise<Page> => {
      const phone = await takePhone(browser, site, visit)
      phones.push(phone)
      const page = await phone.newPage()
      // The dev server's own script misses its live reload.
      page.on('pageerror', (error) => error.stack?.includes('@vite/client') || faults.add(error.stack ?? String(error)))
      const go = () => page.goto(addressOf(site, path, visit))
      await (/^https?:/.test(path) ? go() : whenStarted(page, go))
      return page
    }
  })

/** Saves a picture of the page for people to look at. */
export async function screenshot(page: Page, name: string): Promise<string> {
  const folder = process.env.WALK_PICTURES ?? '/tmp/walks'
  mkdirSync(folder, { recursive: true })
  const path = join(folder, `${name}.png`)
  await page.screenshot({ path })
  console.log(path)
  return path
}

/** Down a home as a member goes, until what is looked for stands there: sections load as they near the screen. */
export async function scrollTo(page: Page, entry: Locator): Promise<void> {
  const list = page.locator('.list-wrapper').first()
  await page.locator('.home-section').first().waitFor()
  await expect
    .poll(
      async () => {
        if (await entry.count()) return true
        await list.evaluate((element) => {
          element.scrollTop += element.clientHeight / 2
        })
        return false
      },
      { interval: 200, timeout: 20_000 },
    )
    .toBe(true)
}
