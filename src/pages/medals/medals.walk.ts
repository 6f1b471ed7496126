import { expect, test } from '~/local/walk/walk'

test('a new medal greets once and never holds the app up; it is worn, and its poster kept', async ({ open, site }) => {
  site.fail(/PUT .*update-pop/, { status: 500 }, 1)
  // The reminder of open tasks waits at home: it never follows the member to the medals.
  site.rules.STUDY_TASK_REMIND_POPUP_CONFIG = { open: 1 }
  const page = await open('/home', { as: 'xuqing' })
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last()
  await page.getByText('学堂升级通知').waitFor()
  await button('关闭').tap()
  const greeting = page.getByText('恭喜获得新勋章')
  await greeting.waitFor()

  // Whoever looks at the others first is greeted again on the way back, the phone's own included.
  await page.getByText('位获得者').tap()
  await page.getByText('xuqing').waitFor()
  await page.goBack()
  await greeting.waitFor()
  await button('去佩戴').tap()
  await page.getByRole('button', { name: '佩戴', exact: true }).first().tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await button('佩戴勋章').tap()
  await button('取下').waitFor()
  await page.goBack()

  await page.getByText(/^晨学之星（/).waitFor()
  await page.locator('.levels button').first().tap()
  // Saved before its QR code is drawn.
  site.fail('short/generate', 'hang', 1)
  await page.getByRole('button', { name: '生成海报' }).first().tap()
  const saved = page.waitForEvent('download')
  await button('下载').tap()
  expect((await saved).suggestedFilename()).toContain('晨学之星')
})
