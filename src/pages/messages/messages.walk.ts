/*
 * Walks through the messages and the to-dos in a browser, against the made-up site. Each test
 * signs in as one member and taps as a user would, while site.fail and site.state change the
 * server's side behind the page's back. The steps build on one another: the badge numbers follow
 * from what was read and deleted before.
 */
import { expect, test } from '~/local/walk/walk'
import { makeApprovals } from '@/pages/record/site/approvals.site'
import { makeMessages } from './site/messages.site'

test('a message arrives, is read, leads to its course and is deleted; the badge is right at every step', async ({
  open,
  site,
}) => {
  const member = site.company.members.find(({ name }) => name === 'xuqing')!
  const { boxOf } = site.state('messages', makeMessages)
  const page = await open('/', { as: 'linxia' })
  const bell = page.getByRole('button', { name: '消息' })
  // Three unread notices and one unread mention make 4.
  await expect.poll(() => bell.textContent()).toContain('4')
  await bell.tap()
  await page.getByText('有一门新的必修课').tap()
  await page.getByRole('button', { name: '立即查看' }).tap()
  await expect.poll(() => page.url(), { timeout: 10_000 }).toContain('/course/detail/')
  await page.goBack()
  await page.getByRole('button', { name: '立即查看' }).waitFor()
  await page.goBack()
  const tab = page.getByRole('tab', { name: '通知' })
  // The notice opened above is now read, which leaves 2 of the 3; the mention is not counted on
  // this tab.
  await expect.poll(() => tab.textContent()).toContain('2')

  // The server refuses: the message stays, and its badge too.
  await page.getByRole('button', { name: '编辑' }).tap()
  await page.getByRole('button', { name: '批量管理' }).tap()
  // Back ends the choosing, not the page.
  await page.getByRole('checkbox', { name: '考试提醒' }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '编辑' }).tap()
  await page.getByRole('button', { name: '批量管理' }).tap()
  await page.getByRole('checkbox', { name: '考试提醒' }).tap()
  const remove = async () => {
    await page.getByRole('button', { name: '删除（1）' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '删除', exact: true }).tap()
  }
  // Only the first deletion fails, so the same remove() succeeds the second time.
  site.fail('DELETE api/v1/aggregation/message-notice', { status: 500 }, 1)
  await remove()
  // Waiting for a message with words in it makes sure the refusal has arrived; the count below
  // would otherwise pass too early.
  await page.getByRole('status').filter({ hasText: /./ }).first().waitFor()
  expect(await page.getByText('考试提醒').count()).toBe(1)
  await remove()
  await expect.poll(() => page.getByText('考试提醒').count()).toBe(0)
  await expect.poll(() => tab.textContent()).toContain('1')
  await page.goBack()
  // One unread notice and one unread mention are left.
  await expect.poll(() => bell.textContent()).toContain('2')
  // This box belongs to another member than the one signed in: its ten notices show that the
  // deletion touched nobody else's.
  expect(boxOf(member).notices).toHaveLength(10)
})

test('a group of to-dos that fails hides no other; a settled approval leads nowhere', async ({ open, site }) => {
  // Fails once, so the button for loading again gets the real list.
  site.fail('GET api/v1/human/todo-task/group/audit-work', { status: 500 }, 1)
  const page = await open('/message/agency', { as: 'teacher' })
  await page.getByRole('tab', { name: '作业' }).tap()
  await page.getByRole('button', { name: '重新加载' }).tap()
  await page.getByText('85 分').waitFor()
  await page.getByRole('tab', { name: '审批' }).tap()
  await page.getByText(site.company.liveClasses.excel.name).waitFor()
  // Somebody else decides meanwhile.
  Object.assign(site.state('approvals', makeApprovals)[1]!, { status: 1 })
  // The list was loaded before the change and still shows the approval; only the question asked on
  // the tap finds it settled.
  await page.getByText(site.company.liveClasses.excel.name).tap()
  await page.getByText('该审批已处理').waitFor()
  // This approval still waits, so its details open.
  await page.getByText(site.company.courses.lean.name).last().tap()
  await expect.poll(() => page.url()).toContain('/profile/myApproval/detail/')
})
