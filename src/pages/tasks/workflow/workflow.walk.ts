/*
 * Walks through the approval page in a browser against a sample site, whose state the tests read
 * and change directly. The tests act as a member does, by labels and buttons, then check either
 * the page or the process kept by the site. They cover drafts that belong to one step, the scroll
 * position while typing, and a step that passes from one member to another.
 */
import { expect, test } from '~/local/walk/walk'
import { makeWorkflows } from '../site/workflows'

test('opinion and files stay with their step: through a look elsewhere, a save and a failure, and never with the next one', async ({
  open,
  site,
}) => {
  const me = site.company.members.find(({ name }) => name === 'xuqing')!
  const { processes } = site.state('workflows', makeWorkflows)
  const mine = processes.filter(({ memberId }) => memberId === me.id)
  const first = mine.find(({ hasAttachments }) => hasAttachments)!
  const other = mine.find((process) => process !== first)!
  // The second step takes files too, so the wait for its file input below can end.
  other.hasAttachments = true

  const page = await open(`/website/workflow?taskInstId=${first.taskInstId}`, { as: 'xuqing' })
  const advice = page.getByLabel('审批意见')
  const choose = (name: string) =>
    page.locator('input[type=file]').setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
  const attach = async (name: string) => {
    // The download button bears the file's name, so waiting for it means that this very upload has
    // come through.
    await choose(name)
    await page.getByRole('button', { name: `下载 ${name}` }).waitFor()
  }
  await advice.fill('同意参加。')
  // Nothing is decided without a file that got lost on the way.
  site.fail('file-cloud/upload', { status: 503 }, 1)
  await choose('报价.pdf')
  const again = page.getByRole('button', { name: '重新上传' })
  await again.waitFor()
  // Agreeing is tried while the failed upload still stands in the list; the page must answer with
  // a message instead of deciding.
  await page.getByRole('button', { name: '同意' }).first().tap()
  await page.getByRole('status').filter({ hasText: '还没有上传成功' }).waitFor()
  await again.tap()
  await page.getByRole('button', { name: '下载 报价.pdf' }).waitFor()

  // Changing the hash moves within the running app, so whatever it holds in memory lives on,
  // unlike with the reload further down.
  const go = (taskInstId: string) =>
    page.evaluate((id) => void (location.hash = `/website/workflow?taskInstId=${id}`), taskInstId)
  await go(other.taskInstId)
  // Heading and file input must be those of the other step before anything is read, or the check
  // could still look at the former one.
  await page.getByRole('heading', { name: other.procInstTitle }).waitFor()
  await page.locator('input[type=file]').waitFor({ state: 'attached' })
  // No text and no download button: neither the opinion nor the file has come along from the first
  // step.
  expect([await advice.inputValue(), await page.getByRole('button', { name: /^下载/ }).count()]).toEqual(['', 0])

  // The phone ends the app meanwhile.
  await go(first.taskInstId)
  // The reload clears the app's memory, so the opinion and the file must come back from something
  // that outlasts the page.
  await page.reload()
  await page.getByRole('button', { name: '下载 报价.pdf' }).waitFor()
  expect(await advice.inputValue()).toBe('同意参加。')

  await page.getByRole('button', { name: '暂存' }).tap()
  // The tap returns before the site has stored anything, hence the polling.
  await expect.poll(() => first.saved.advice).toBe('同意参加。')
  // This file is added after the save, so its return below can't be owed to what was saved.
  await attach('日程.pdf')
  await go(other.taskInstId)
  await page.getByRole('heading', { name: other.procInstTitle }).waitFor()
  await go(first.taskInstId)
  await page.getByRole('button', { name: '下载 日程.pdf' }).waitFor()
  // Only the first attempt is to fail; the second call of `agree` has to get through with the same
  // opinion and files.
  site.fail('POST gwapi/v1/workflow/workflow/task-audit/agree', { status: 503 }, 1)
  const agree = async () => {
    await page.getByRole('button', { name: '同意' }).first().tap()
    await page.getByRole('dialog').getByRole('button', { name: '同意' }).tap()
  }
  await agree()
  await page.getByRole('status').filter({ hasText: /\S/ }).first().waitFor()
  // The failure must not have cost the step its files.
  await page.getByRole('button', { name: '下载 日程.pdf' }).waitFor()
  await agree()
  // Two numbers joined by a comma, such as "12,13": one for the file before the save and one for
  // the file after it.
  await expect
    .poll(() => first.steps.find(({ action }) => action === 'agree'))
    .toMatchObject({ advice: '同意参加。', attachmentId: expect.stringMatching(/^\d+,\d+$/) })
})

test('the page stands still while a long opinion is written', async ({ open, site }) => {
  const me = site.company.members.find(({ name }) => name === 'madong')!
  const { taskInstId } = site
    .state('workflows', makeWorkflows)
    .processes.find(({ memberId, hasAttachments }) => memberId === me.id && hasAttachments)!
  const page = await open(`/website/workflow?taskInstId=${taskInstId}`, { as: me.name, width: 320 })
  await page.setViewportSize({ width: 320, height: 420 })
  const advice = page.getByLabel('审批意见')
  // Twelve characters repeated 14 times make 168, which take many lines at this width.
  await advice.fill('同意参加，请按计划执行。'.repeat(14))
  await advice.press('End')
  // Waits until the file input is there, so that its arrival can't shift the page between the two
  // measurements.
  await page.locator('input[type=file]').waitFor({ state: 'attached' })
  // The browser limits 9999 to the furthest possible position, so the page stands at its end.
  await advice.evaluate((field) => field.closest('.page-view')!.scrollTo(0, 9999))
  const top = () => advice.evaluate((field) => field.getBoundingClientRect().top)
  const before = await top()
  // Types with real key events; the field's top may then move by less than 5 pixels.
  await advice.pressSequentially('好')
  expect(Math.abs((await top()) - before)).toBeLessThan(5)
})

test('a step is handed on to a colleague, who finds it among their to-dos and refuses it', async ({ open, site }) => {
  site.settings.paasTrainSwitch = 1
  // `map` keeps the order, so xuqing hands on and tangyi receives.
  const [from, to] = ['xuqing', 'tangyi'].map((account) => site.company.members.find(({ name }) => name === account)!)
  const process = site.state('workflows', makeWorkflows).processes.find(({ memberId }) => memberId === from!.id)!
  const page = await open(`/website/workflow?taskInstId=${process.taskInstId}`, { as: from!.name })
  await page.getByLabel('审批意见').fill('请质量部先看。')
  await page.getByRole('button', { name: '转交' }).tap()
  await page.getByRole('searchbox').last().fill(to!.fullName)
  await page.getByText(to!.fullName).last().tap()
  await page.getByRole('dialog').getByRole('button', { name: '转交' }).last().tap()
  // The process must have changed hands before the colleague's list is opened, or it might not be
  // there yet.
  await expect.poll(() => process.memberId).toBe(to!.id)

  const other = await open('/task/todo', { as: to!.name })
  await other.getByText(process.procInstTitle).first().tap()
  await other.getByLabel('审批意见').fill('预算已用完。')
  await other.getByRole('button', { name: '驳回' }).tap()
  await other.getByRole('dialog').getByRole('button', { name: '驳回' }).tap()
  // Both steps must be present with their own opinions; further steps and their order don't
  // matter.
  await expect
    .poll(() => process.steps.map(({ action, advice }) => [action, advice]))
    .toEqual(
      expect.arrayContaining([
        ['forward', '请质量部先看。'],
        ['reject', '预算已用完。'],
      ]),
    )
})
