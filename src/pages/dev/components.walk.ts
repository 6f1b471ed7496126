/*
 * Walks the component pages and sample screens in a browser and fails where a text key shows or a
 * box is wider than its frame. The names come from the folders on disk, so a new demo or screen is
 * tested without being listed here. The two walks change only the hash of a loaded page, wait
 * until the new view has content, then measure it. Findings are gathered by view and compared once
 * at the end, so one bad view doesn't hide the next.
 */
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { expect, type Page, test } from '~/local/walk/walk'

const components = join(import.meta.dirname, '../../components')
/**
 * Folders are searched at any depth and only the bare name is kept: `X/X.demo.vue` gives `X`.
 * Other files yield an empty array, which flatMap drops.
 */
const demosIn = (folder: string) =>
  readdirSync(join(components, folder), { recursive: true, encoding: 'utf8' })
    .flatMap((file) => /([^/\\]+)\.demo\.vue$/.exec(file)?.[1] ?? [])
    .sort()
const screens = readdirSync(join(import.meta.dirname, 'screens'))
  .flatMap((file) => /^(\w+Screen)\.vue$/.exec(file)?.[1] ?? [])
  .filter((name) => name !== 'SampleScreen')
/**
 * Whatever lies directly under components must be a folder, since demosIn reads it as one.
 * Families without a demo get no test.
 */
const families = readdirSync(components)
  .map((family) => [family, demosIn(family)] as const)
  .filter(([, names]) => names.length)

/** What a member would stumble over: keys instead of texts, and whatever is wider than the screen. */
const mistakes = (page: Page) =>
  page.evaluate(() => [
    ...(document.body.innerText.match(/\bmrl\.[\w.]*\w/g) ?? []),
    ...[...document.querySelectorAll('.page-view, .popup .content')]
      .filter((box) => box.scrollWidth > box.clientWidth)
      .map((box) => `${box.className}: ${box.scrollWidth} px`),
  ])

/** The same in each dialog that the page opens. */
async function mistakesInDialogs(page: Page): Promise<string[]> {
  const found: string[] = []
  for (const opener of await page.locator('.demo [data-open]').all()) {
    // A dispatched event needs no free spot to click, so a dialog that is still open over the page
    // can't block the next opener.
    await opener.dispatchEvent('click')
    await page.locator('.popup').first().waitFor()
    found.push(...(await mistakes(page)))
    // Those that Escape can't close make room for the next one.
    await page.evaluate(() =>
      document
        .querySelectorAll('.popup .panel')
        .forEach((panel) => panel.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))),
    )
  }
  return found
}

test.concurrent.for(families)(
  'every component of %s fits narrow and wide phones in both languages',
  { timeout: 300_000 },
  async ([, names], { open }) => {
    const page = await open('/dev/components', { as: 'member' })
    const found: Record<string, string[]> = {}
    for (const name of names) {
      await page.evaluate((path) => void (location.hash = path), `/dev/components/${name}`)
      await page.waitForFunction(
        (title) =>
          document.querySelector('h1')?.textContent === title && document.querySelector('.demo')?.childElementCount,
        name,
      )
      // Each round measures first and then presses the button of the language it names, so "before
      // English" means the page was still in Chinese. After both rounds the page is back in the
      // language it began with, ready for the next component.
      for (const language of ['English', '中文']) {
        for (const width of [320, 430]) {
          await page.setViewportSize({ width, height: 812 })
          // Charts take their new width with the next frame.
          await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))))
          for (const mistake of [...(await mistakes(page)), ...(await mistakesInDialogs(page))])
            (found[name] ??= []).push(`${mistake} (${width} px, before ${language})`)
        }
        const other = page.getByRole('button', { name: language, exact: true })
        await other.dispatchEvent('click')
        await other.waitFor({ state: 'hidden' })
      }
    }
    expect(found).toEqual({})
  },
)

test('every sample screen fits narrow phones in both languages', { timeout: 120_000 }, async ({ open }) => {
  const found: Record<string, string[]> = {}
  for (const lang of ['en', 'zh_cn'] as const) {
    const page = await open('/dev/components', { as: 'member', lang, width: 320 })
    for (const name of screens) {
      await page.evaluate((path) => void (location.hash = path), `/dev/screens/${name}`)
      // An empty `.page-view` has a childElementCount of 0, which is falsy, so the wait goes on
      // until the screen has drawn something.
      await page.waitForFunction(
        (path) =>
          location.hash.endsWith(path) &&
          document.title !== 'Components' &&
          document.querySelector('.page-view')?.childElementCount,
        name,
      )
      const mistake = await mistakes(page)
      if (mistake.length) found[`${name} ${lang}`] = mistake
      // Going back to the list resets the title. Without it the previous screen's title would meet
      // the next wait at once, and the old view could be measured under the new name.
      await page.evaluate(() => void (location.hash = '/dev/components'))
      await page.waitForFunction(() => document.title === 'Components')
    }
  }
  expect(found).toEqual({})
})

test('on a desk the app stands in the middle, and what lies over it too', async ({ browser, site }) => {
  const desk = await browser.newContext({ viewport: { width: 1280, height: 800 } })
  const page = await desk.newPage()
  await page.goto(`${site.url}/#/dev/screens/DialogScreen`)
  const sides = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate((box) => [box.getBoundingClientRect().left, box.getBoundingClientRect().right])
  await page.locator('.buttons .danger').click()
  await page.getByRole('dialog').waitFor()
  // A column of 600 px centred in 1280 px leaves 340 on each side, so it runs from 340 to 940.
  expect([await sides('.view'), await sides('.popup .mask')]).toEqual([
    [340, 940],
    [340, 940],
  ])
  await page.keyboard.press('Escape')
  await page.locator('.popup').waitFor({ state: 'detached' })
  await page.locator('.buttons button').last().click()
  const [left, right] = await sides('.ui-toast')
  expect(Math.round((left! + right!) / 2)).toBe(640)
  await desk.close()
})
