/*
 * Walks through a change of members in one browser tab: the first asks the assistant something and
 * signs out, a second is signed in, and the walk then goes back through the history. It compares
 * nothing itself; the result is four screenshots.
 */
import { screenshot, test } from '~/local/walk/walk'

test('next member', { timeout: 100_000 }, async ({ open, site }) => {
  const page = await open('/aigc', { as: 'linxia', assistant: true })
  await page.getByRole('textbox').fill('螺栓按什么顺序紧固？')
  await page.getByRole('textbox').press('Enter')
  await page.locator('.talk article[aria-busy="false"]').waitFor()
  await page.evaluate(() => {
    location.hash = '#/home/profile'
  })
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).tap()
  await page.locator('[name=username]').waitFor()
  // Signs the second member in by cookie, without the form. The reload afterwards starts the app
  // anew with it.
  await page.evaluate(
    (form) => {
      document.cookie = `authorization=${form}; path=/; max-age=600`
    },
    `Bearer__${site.signIn('madong').access_token}`,
  )
  await page.reload()
  await page.waitForURL(({ hash }) => !hash.startsWith('#/login'))
  await page.waitForTimeout(1500)
  for (const n of [1, 2, 3]) {
    // Going back may fail or time out; the picture is taken either way.
    await page.goBack({ timeout: 2000 }).catch(() => undefined)
    await page.waitForTimeout(1200)
    await screenshot(page, `next-${n}`)
  }
  await page.evaluate(() => {
    location.hash = '#/aigc?type=chat-detail-view'
  })
  await page.waitForTimeout(1500)
  await screenshot(page, 'next-4')
})
