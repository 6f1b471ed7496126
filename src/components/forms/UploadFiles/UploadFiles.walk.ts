/*
 * Walks through the upload button's demo page on an Android phone and reads from its heading which
 * events came, in order.
 */
import { expect, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

test('the phone picks and uploads by itself', async ({ open }) => {
  const page = await open('/dev/components/UploadFiles', { as: 'member', phone: 'android' })
  const heard = () => page.locator('h2').first().textContent()
  const pick = async (name: string, type: string) => {
    // The file is laid ready first, as the tap sets off picking and uploading at once.
    await page.evaluate((file) => (window as unknown as { phone: { pick(file: object): void } }).phone.pick(file), {
      name,
      type,
    })
    await page.locator('.upload-files').first().tap()
  }
  await pick('a.png', 'image/png')
  await expect.poll(heard, SOON).toMatch(/call start image$/)
  await pick('plan.pdf', 'application/pdf')
  await expect.poll(heard, SOON).toMatch(/image call start file$/)
  // The loading mask must be gone once both uploads are through.
  expect(await page.locator('#eLoading').count()).toBe(0)
}, 60_000)
