/*
 * Drives RichText in a browser page for what depends on real input: touch, history, an input
 * method and the caret. Each test opens the component's page anew. The first field is used for
 * writing and the second, which is empty, for the hint.
 */
import { expect, type Page, test } from '~/local/walk/walk'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const text = (page: Page) => page.locator('.ql-editor')

test('a link stands by its own address, and the whole screen is left by Back', async ({ open }) => {
  const page = await open('/dev/components/RichText', { as: 'linxia' })
  await text(page).first().fill('见')
  await button(page, '链接').tap()
  await page.getByRole('textbox', { name: '链接' }).fill('site.test')
  await button(page, '添加').tap()
  // Written straight after the link was added, this must land outside it.
  await page.keyboard.insertText('。')
  expect(await text(page).first().innerHTML()).toMatch(
    /^<p>见<a href="https:\/\/site.test"[^>]*>https:\/\/site.test<\/a>。<\/p>$/,
  )
  await button(page, '全屏').tap()
  const full = page.locator('.rich-text.full')
  await full.waitFor()
  // All of it takes taps.
  await page.touchscreen.tap(180, 700)
  await page.keyboard.insertText('可')
  await page.goBack()
  await full.waitFor({ state: 'detached' })
  expect(await text(page).first().innerText()).toBe('见https://site.test。可')
})

test('Chinese characters that are still being chosen stand alone, and none gets lost', async ({ open }) => {
  const page = await open('/dev/components/RichText', { as: 'linxia' })
  const empty = text(page).nth(1)
  // The hint is drawn by a ::before rule, so its computed content tells whether it shows.
  const hint = () => empty.evaluate((own) => getComputedStyle(own, '::before').content)
  await empty.tap()
  expect(await hint()).toContain('...')
  const keyboard = await page.context().newCDPSession(page)
  // These letters are still in composition, not yet text, but the hint has to be gone already.
  await keyboard.send('Input.imeSetComposition', { text: 'ni', selectionStart: 2, selectionEnd: 2 })
  await expect.poll(hint).toBe('none')
  await keyboard.send('Input.insertText', { text: '你' })
  await keyboard.send('Input.imeSetComposition', { text: 'hao', selectionStart: 3, selectionEnd: 3 })
  await keyboard.send('Input.insertText', { text: '好' })
  await expect.poll(() => empty.innerText()).toBe('你好')
})

test('where a text is full one letter more changes neither the text nor the place where one writes', async ({
  open,
}) => {
  const page = await open('/dev/components/RichText', { as: 'linxia' })
  const own = text(page).first()
  await own.tap()
  await page.keyboard.press('Control+a')
  // 2 + 19,998 characters make a text of exactly 20,000, which is full.
  await page.keyboard.insertText(`一二${'a'.repeat(19_998)}`)
  await page.keyboard.press('Control+Home')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.type('xy')
  // The caret stands between the first two characters. If xy changed nothing, Backspace takes the
  // first; a caret moved by the refused letters would take another one.
  await page.keyboard.press('Backspace')
  expect(await own.innerText()).toBe(`二${'a'.repeat(19_998)}`)
})
