import type { Page } from 'playwright-core'
import { samplePassword } from '../site/people'

// Late notices may lie on the buttons: they are clicked all the same.

/** The member signs out, by the app's own settings, in the same run of the app. */
export async function signOut(page: Page): Promise<void> {
  await page.evaluate(() => void (location.hash = '#/profile/setting'))
  await page.getByRole('button', { name: '退出登录' }).dispatchEvent('click')
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).dispatchEvent('click')
  await page.locator('[name=username]').waitFor()
}

/** Somebody signs in where the sign-in page stands. */
export async function signIn(page: Page, account: string): Promise<void> {
  await page.fill('[name=username]', account)
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').dispatchEvent('click')
  await page.locator('[type=submit]:enabled').dispatchEvent('click')
  await page.waitForURL(({ hash }) => !hash.startsWith('#/login'))
}
