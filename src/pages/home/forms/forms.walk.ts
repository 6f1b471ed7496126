/*
 * Sends both forms through the running app, with the first answer to each request lost. The person
 * at the form then sends again, and the site's own book must hold a single entry. The book is read
 * straight from the site's state, so a repeat that the page hides would still show.
 */
import { expect, test } from '~/local/walk/walk'
import { codeFor, makeFormBook } from './site/forms.site'

test('feedback leads from the settings to those who run the app, and stands once though its answer got lost', async ({
  open,
  site,
}) => {
  const page = await open('/profile/setting', { as: 'member' })
  await page.getByRole('button', { name: '意见反馈' }).tap()
  await page.getByRole('textbox', { name: '反馈内容' }).fill('夜班的页面太亮')
  // What is typed outlives a look elsewhere.
  await page.goBack()
  await page.getByRole('button', { name: '意见反馈' }).tap()
  await expect.poll(() => page.getByRole('textbox', { name: '反馈内容' }).inputValue()).toBe('夜班的页面太亮')
  site.fail('POST api/v1/system/feedback', 'lost', 1)
  const send = page.getByRole('button', { name: '提交' })
  await send.tap()
  await page.getByRole('status').first().waitFor()
  // The failure has to give the button back, with the text still in the form.
  await expect.poll(() => send.isEnabled()).toBe(true)
  await send.tap()
  await page.getByText('感谢您的反馈').waitFor()
  expect(site.state('forms', makeFormBook).feedback.map(({ content }) => content)).toEqual(['夜班的页面太亮'])
})

test('a request to be trained stands once though its answer got lost, with a new picture too', async ({
  open,
  site,
}) => {
  const page = await open('/partyschool')
  const fields = { name: '高远', company: '远航物流', duty: '班组长', phone: '13900002222', email: 'gao@example.com' }
  for (const [name, text] of Object.entries(fields)) await page.fill(`[name=${name}]`, text)
  const picture = page.locator('.picture')
  const send = async () => {
    const address = await picture.locator('img').getAttribute('src')
    // The picture's address carries its id, and the code follows from that. It is read anew at
    // each sending, as a new picture has another id.
    await page.fill('[name=captcha]', codeFor(/=(\d+)&organization/.exec(address!)![1]))
    await page.locator('[type=submit]').tap()
  }
  site.fail('POST api/v1/system/partyschool/send', 'lost', 1)
  await send()
  await page.getByText('网络').first().waitFor()
  // Only captcha and rid change by this; the rest of the form stays the same, so the second
  // request is still known as the first.
  await picture.tap()
  await send()
  await page.waitForURL(/#\/login/)
  // One element in the list means exactly one registration; its captcha, rid and requestId aren't
  // compared.
  expect(site.state('forms', makeFormBook).registrations).toMatchObject([fields])
})
