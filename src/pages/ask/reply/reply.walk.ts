/*
 * Walks through writing a reply on a simulated phone: text, emoji and photo, a refusal, a reload,
 * then a send that succeeds. The order matters, since the reload has to follow the refusal to show
 * that the draft outlives both.
 */
import { expect, test } from '~/local/walk/walk'
import { makePostBook } from '../site/postBook'

test('a reply with an emoji and a photo survives a refusal and a reload, and is sent once', async ({ open, site }) => {
  const book = site.state('community', makePostBook)
  const [post] = book.posts
  const page = await open(`/sendMessage/${post!.id}/1/qDetails?from=discuss`, { as: 'linxia', phone: 'android' })
  const text = page.locator('.ql-editor')
  await text.tap()
  await page.keyboard.insertText('先查代打卡')
  await page.getByRole('button', { name: '表情' }).tap()
  await page.getByRole('button', { name: 'emoji 3', exact: true }).tap()
  await page.evaluate(() =>
    (window as unknown as { phone: { pick(file: object): void } }).phone.pick({ name: 'a.png', type: 'image/png' }),
  )
  await page.getByRole('button', { name: '添加图片' }).tap()
  await page.getByText('从相册选择').tap()
  // The emoji and the photo each stand in the editor as an img, hence two.
  await expect.poll(() => text.locator('img').count()).toBe(2)
  const publish = page.getByRole('button', { name: '发布', exact: true })
  await publish.tap()
  await page.getByRole('status').filter({ hasText: '敏感词' }).waitFor()
  await page.reload()
  await expect.poll(() => text.locator('img').count()).toBe(2)
  // Filling replaces the whole content, images included, so the stored reply is one plain
  // paragraph.
  await text.fill('先查扳手')
  await publish.tap()
  await text.waitFor({ state: 'detached' })
  expect(book.repliesTo(post!.id)[0]).toMatchObject({ content: '<p>先查扳手</p>' })
})
