/*
 * Takes screenshots along two paths, buying a course and applying for an invoice, for somebody to
 * look at. Nothing is compared: a test fails when a step can't be done, for instance because a
 * button isn't found.
 */
import { appendFileSync } from 'node:fs'
import { makePayBook } from '~/local/site/payBook'
import { test, screenshot, type Page } from '~/local/walk/walk'
/**
 * Four minutes, since the many fixed waits add up.
 */
const LONG = { timeout: 240_000 }
/**
 * Adds to the end of the file, so lines of earlier runs stay above.
 */
const tell = (...x: unknown[]) => void appendFileSync('/tmp/tell.txt', x.join(' ') + '\n')
/**
 * Changes the hash instead of loading the address, so the app keeps running with what it holds in
 * memory.
 */
const go = async (page: Page, path: string, name: string, wait = 1500) => {
  await page.evaluate((p) => void (location.hash = p), path)
  await page.waitForTimeout(wait)
  await screenshot(page, name)
}
const shot = async (page: Page, name: string, wait = 1000) => {
  await page.waitForTimeout(wait)
  await screenshot(page, name)
}
test('buy look', LONG, async ({ open, site }) => {
  const page = await open(`/study/course/detail/${site.company.courses.english.id}`, {
    as: 'zhouheng',
    lang: 'en',
    width: 320,
    phone: 'android',
  })
  await page.getByText('At the Front Desk.mp3').tap()
  await shot(page, 'b-modal')
  await page.getByText(/Payment Agreement/).tap()
  await shot(page, 'b-agree', 2000)
  await page.evaluate(() => history.back())
  await shot(page, 'b-modal2')
  await page.getByRole('button', { name: /19.9 CNY/ }).tap()
  await shot(page, 'b-checkout', 2500)
  await page.getByRole('button', { name: 'close' }).last().tap()
  await shot(page, 'b-back')
  await go(page, '/knowledge-operation/my-order', 'b-orders')
  await page.getByText('Business English').first().tap()
  await shot(page, 'b-waiting')
  await go(page, '/knowledge-operation/my-coin', 'b-coin')
  // An amount typed by hand, followed below by zero, to see how the field and the button take
  // each.
  await page.locator('.presets input').fill('29')
  await shot(page, 'b-coin29', 300)
  await page.locator('.presets input').fill('0')
  await page.getByRole('button', { name: 'Recharge' }).last().tap()
  await shot(page, 'b-coin0', 500)
  void makePayBook
})
test('invoice look', LONG, async ({ open }) => {
  const page = await open('/knowledge-operation/my-order', { as: 'linxia' })
  // Takes the last match, because several buttons in the document can carry the same name.
  const tap = (n: string | RegExp) => page.getByRole('button', { name: n }).last().tap()
  await tap('批量开票')
  await page.getByRole('checkbox', { name: '全选' }).check()
  await shot(page, 'i-batch')
  await tap('去开票')
  await page.getByText('请选择发票抬头').tap()
  await page.getByText('星河制造有限公司').first().tap()
  await shot(page, 'i-apply')
  // The chosen title now stands in the application; tapping it leads back to the choice, where it
  // can be edited.
  await page.getByText('星河制造有限公司').first().tap()
  await page.waitForTimeout(800)
  await page.getByRole('button', { name: '编辑' }).first().tap()
  await page.waitForTimeout(800)
  await page.getByRole('textbox').first().fill('星河制造（上海）有限公司')
  await page.waitForTimeout(500)
  await shot(page, 'i-edit')
  await tap('提交')
  await shot(page, 'i-saved')
  await page.evaluate(() => history.back())
  await shot(page, 'i-apply2')
  await page.evaluate(() => history.back())
  await page.waitForTimeout(600)
  // Drops one order from the batch, so that the next picture and the sum written below belong to a
  // smaller choice.
  await page.getByRole('checkbox', { name: /100 星币/ }).uncheck()
  await tap('去开票')
  await shot(page, 'i-apply3')
  tell('sum', await page.getByText('¥').first().innerText())
})
