import { expect, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

test("pictures are stored from the web view and from the phone's own picker", async ({ open, site }) => {
  const picture = { name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('picture') }
  const page = await open('/dev/components/ImageUploader', { as: 'member' })
  const first = page.locator('.image-uploader').first()
  const mend = site.fail('POST api/v1/tools-center/file-cloud/upload', {
    status: 422,
    body: { errorCode: 999001 },
  })
  await first.locator('input').setInputFiles(picture)
  await page.locator('.ui-toast').waitFor()
  expect(await first.locator('.van-uploader__preview').count()).toBe(0)
  mend()
  await first.locator('input').setInputFiles(picture)
  await expect.poll(() => page.locator('.count').textContent(), SOON).toBe('1')

  const phone = await open('/dev/components/ImageUploader', { as: 'member', phone: 'android' })
  await phone.evaluate(() =>
    (window as unknown as { phone: { pick(file: object): void } }).phone.pick({ name: 'a.png', type: 'image/png' }),
  )
  await phone.locator('button.add').first().tap()
  await expect.poll(() => phone.locator('.count').textContent(), SOON).toBe('1')
}, 120_000)
