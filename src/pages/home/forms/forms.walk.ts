import { expect, test } from '~/local/walk/walk'
import { makeFormBook } from './site/forms.site'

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
  await expect.poll(() => send.isEnabled()).toBe(true)
  await send.tap()
  await page.getByText('感谢您的反馈').waitFor()
  expect(site.state('forms', makeFormBook).feedback.map(({ content }) => content)).toEqual(['夜班的页面太亮'])
})
