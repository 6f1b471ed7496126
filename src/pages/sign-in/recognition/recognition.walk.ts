/*
 * Walks the face sign-in on simulated phones, first with no face on file, then with one that the
 * settings page has stored.
 */
import { expect, test } from '~/local/walk/walk'
import type {} from '~/local/phone/phone'

// Before anybody's face is on file.
test('after three tries a face that nobody knows leads back to the account', async ({ open }) => {
  const page = await open('/recognition?redirect=/rank', { phone: 'ios' })
  for (let tries = 0; tries < 3; tries++) await page.getByText('开始识别').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/login?redirect=/rank'))
})

test('a face that is on file signs in, and the phone’s own uploads go out in that name', async ({ open }) => {
  // Opened as a member, since the site files the picture under whoever is signed in.
  const settings = await open('/recognitionSetting', { as: 'linxia', phone: 'android' })
  await settings.getByText('点击录入人脸').tap()
  await settings.getByText('人脸信息已录入').waitFor()

  // This page is opened without a member, so the face alone has to sign in.
  const page = await open('/login?redirect=/rank', { phone: 'android' })
  await page.locator('.agreement label').tap()
  await page.getByText('人脸识别登录').tap()
  await page.getByText('开始识别').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/rank'))
  // Polls because the call to the phone may come after the address has changed.
  await expect
    .poll(() =>
      page.evaluate(() =>
        window.phone.calls.some(
          ({ name, args }) => name === 'setToken' && (args as string[])[0] === localStorage.save_cookie,
        ),
      ),
    )
    .toBe(true)
})
