/*
 * Walks through an upload from the web view: one slow upload that is shown and then removed, and
 * one that the server refuses. The page starts with three files, so a fourth name is the new one.
 */
import { expect, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

test('a file goes up from the web view, shows how far, and can be taken away again', async ({ open, site }) => {
  const page = await open('/dev/components/UploaderH5', { as: 'member' })
  const names = () => page.locator('.uploader .attachments').last().locator('.ui-lines').allTextContents()
  const pick = async () => {
    await page.locator('.add').tap()
    // The wait begins before the tap, or the file chooser could open unnoticed.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.locator('.choice').first().tap()])
    await chooser.setFiles({ name: 'plan.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  }
  // Slows the answer so that the progress bar stays long enough to be seen.
  site.delay(600)
  await pick()
  await page.locator('.uploader [role=progressbar]').waitFor()
  await expect.poll(names, SOON).toHaveLength(4)
  expect((await names())[3]).toBe('plan.png')
  await page.locator('.uploader .ui-icon').last().tap()
  expect(await names()).toHaveLength(3)

  site.delay(0)
  const mend = site.fail('POST api/v1/tools-center/file-cloud/upload', { status: 500 })
  await pick()
  await page.locator('.ui-toast').waitFor()
  expect(await names()).toHaveLength(3)
  mend()
}, 60_000)
