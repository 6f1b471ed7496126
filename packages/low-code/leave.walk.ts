/*
 * Takes one leave request from the member's form to the supervisor's decision and back. The
 * member's page stays open throughout; the supervisor works in a second one, and both act on the
 * records that the local site holds. The order matters: two refused tries come before the sending,
 * and the last part reads what the supervisor wrote.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { LEAVE } from './site/leaveIds'
import { LEAVES } from './site/leaves'
import { makeRecords } from './site/recordBook'

const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true })
const tapButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

test('a member asks for leave, the form follows what is chosen, the supervisor decides, and the member sees it', async ({
  open,
  site,
}) => {
  const page = await open(`/paasrend/${LEAVE.list}`, { as: 'linxia' })
  await page.getByText('今年还有 10 天年假').waitFor()
  await tapButton(page, '我要请假')
  const kind = (name: string) => group(page, '请假类型').getByRole('radio', { name }).tap()
  await kind('调休')
  await group(page, '加班日期').waitFor()
  await kind('事假')
  await group(page, '加班日期').waitFor({ state: 'detached' })
  for (const field of ['开始日期', '结束日期']) {
    await group(page, field).getByRole('button').first().tap()
    await tapButton(page, '确定')
    // The form is a dialog too, so one dialog left means that the date picker above it has closed
    // before the next field is tapped.
    await expect.poll(() => page.getByRole('dialog').count()).toBe(1)
  }
  const days = group(page, '天数').getByRole('textbox')
  // Both dates were confirmed as the picker offered them, so the leave begins and ends on one day.
  await expect.poll(() => days.inputValue()).toBe('1')
  await tapButton(page, '提交')
  await page.getByText('事假请写明事由').waitFor()
  await kind('病假')
  await days.fill('3')
  await tapButton(page, '提交')
  await page.getByText('超过两天的病假请附上证明').waitFor()
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: '病假条.png', mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') })
  await tapButton(page, '添加')
  await group(page, '事项').getByRole('textbox').fill('夜班点检')
  await group(page, '接手人').getByRole('button').first().tap()
  await page.getByRole('radio', { name: /马东/ }).tap()
  await tapButton(page, '确定')
  await group(page, '工时').getByRole('textbox').fill('1.5')
  await tapButton(page, '保存')
  await page.getByText('共 1.5 小时').waitFor()
  await screenshot(page, 'leave-form')
  await tapButton(page, '提交')
  const request = page.getByRole('link', { name: '病假 3 天' })
  await request.waitFor()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await screenshot(page, 'leave-list')
  const sent = site.state('lowCodeRecords', makeRecords).of(LEAVES)
  // The sick leave of 3 days was refused once for want of a certificate. A record saved by that
  // try would make two here.
  expect(sent.filter(({ kind: one, days: length }) => one === '2' && Number(length) === 3)).toHaveLength(1)

  const boss = await open('/task/todo', { as: 'zhouheng' })
  await boss.getByRole('button', { name: /请假申请.*林夏/s }).tap()
  await group(boss, '申请人').getByText('林夏').waitFor()
  await boss.getByRole('cell', { name: '夜班点检' }).waitFor()
  // The one text box is the supervisor's opinion; what the member filled in cannot be edited here.
  expect(await boss.getByRole('textbox').count()).toBe(1)
  await boss.getByLabel('审批意见').fill('好好休息。')
  await screenshot(boss, 'leave-step')
  await tapButton(boss, '同意')
  await boss.getByRole('dialog').getByRole('button', { name: '同意' }).tap()
  await boss.getByRole('button', { name: /请假申请.*林夏/s }).waitFor({ state: 'detached' })

  await page.reload()
  await request.tap()
  await group(page, '审批结果').getByText('已同意').waitFor()
  await group(page, '审批意见').getByText('好好休息。').waitFor()
  await screenshot(page, 'leave-decided')
})
